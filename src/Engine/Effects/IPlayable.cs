namespace Engine;

/// <summary>A part of an effect, which <see cref="Effect"/> plays together with the others.</summary>
public interface IPlayable
{
    /// <summary>Whether there is or will be something of it to see.</summary>
    bool IsAlive { get; }

    /// <summary>Begins anew; what is there already stays until it ends by itself.</summary>
    void Play();

    /// <summary>Makes nothing new; what is there lives out its time.</summary>
    void Stop();

    /// <summary>Takes away all that there is.</summary>
    void Clear();
}
