namespace OrvPlugin.Http;

/// <summary>Something read from the network or from a file, while it comes and after.</summary>
public sealed class Transfer
{
    public bool IsDone { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; set; }

    /// <summary>What went wrong; empty when nothing did.</summary>
    public string Error { get; set; } = "";

    public byte[] Bytes { get; set; } = [];
    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);
}
