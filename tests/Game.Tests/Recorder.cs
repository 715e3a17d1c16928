using System.Text.RegularExpressions;
using OrvPlugin.Pack.Socket;

namespace Game.Tests;

/// <summary>
/// Writes a line for each frame of a played game. With <c>RECORD=folder ./test Word</c> each test has a file there; with
/// <c>FRAME=1234</c> it also names all nodes of that frame.
/// </summary>
sealed class Recorder : WorldService
{
    const int LongestName = 200;

    static readonly string folder = Environment.GetEnvironmentVariable("RECORD") ?? "";
    static readonly Regex ownFile = new(Regex.Escape(Path.GetFullPath("..", Path.GetTempPath())) + @"\S*"); // of this run alone
    static readonly string? wanted = Environment.GetEnvironmentVariable("FRAME");
    static int frames;

    /// <summary>Where the lines go to.</summary>
    public static TextWriter? Target { get; set { (field, frames) = (value, 0); } }

    public override int Order => int.MaxValue;

    public static void BeginTest()
    {
        Target?.Dispose();
        Target = null;
    }

    /// <summary>Follows a world, if that is wanted.</summary>
    public static void Follow(World world)
    {
        if (folder != "" && TestRun.Current != "") Target ??= Open();
        if (Target is not null) world.Get<Recorder>();
    }

    protected override void LateFrame()
    {
        bool isWanted = $"{++frames}" == wanted;
        var fighters = Game.Hero.Party.Cast<CharacterCom>().Concat(Enemy.enemies).Where(static one => !one.IsDestroyed);
        string lives = string.Join(' ', fighters.Select(static one => $"{one.Node.Name} {one.characterHealth.HP}"));
        string screens = $"{UI.Load.CurrentLoad} {UI.Dialog.CurrentStack} {UI.Help.CurrentHelp}";
        string asks = WebSocketPack.Ins.IsSending ? "asks" : "";
        string nodes = $"{Note(World.Scene, isWanted)} {Note(World.Kept, isWanted)}";
        Target?.WriteLine($"{frames} {World.Time.Now:0.###} {screens} {asks} | {nodes} | {lives}");
    }

    protected override void End() => Target?.Flush();

    static StreamWriter Open()
    {
        string name = string.Concat(TestRun.Current.Split([.. Path.GetInvalidFileNameChars(), ' ', '"']));
        return new(Path.Combine(Directory.CreateDirectory(folder).FullName, name.Length > LongestName ? name[^LongestName..] : name));
    }

    /// <summary>How many nodes below one are active, and a number that changes with each name, text and place among them.</summary>
    static string Note(Node top, bool isWanted)
    {
        var (count, all) = (0, 0ul);
        Visit(top);
        return $"{count}:{all:x}";

        void Visit(Node node)
        {
            if (!node.Active) return;
            count++;
            var (place, text) = (node.Position, node.Get<Label>()?.Text ?? "");
            foreach (char letter in node.Name) Add(letter);
            foreach (char letter in ownFile.Replace(text, "")) Add(letter);
            foreach (float part in (ReadOnlySpan<float>)[place.X, place.Y, place.Z, node.Rotation.Y]) Add(part);
            if (isWanted) Target!.WriteLine($"  {node.Path} {place} {node.Rotation} {text}");
            foreach (var child in node.Children) Visit(child);
        }

        void Add(float part) => all = (all ^ BitConverter.SingleToUInt32Bits(part)) * 1099511628211;
    }
}
