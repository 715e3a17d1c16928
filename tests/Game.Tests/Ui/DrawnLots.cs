using System.Text.RegularExpressions;

namespace Game.Tests.Ui;

/// <summary>What a press has drawn by lot. The game shows it bit by bit: cards turn, reels stop, gold rains.</summary>
static partial class DrawnLots
{
    const int Patience = 60;

    /// <summary>Waits for the last of them, and gives how much of each item they show to have come; nothing where none are drawn.</summary>
    public static Dictionary<string, int> Read(SignedInStage stage)
    {
        if (Studio.Find<MallLuckyCatPage>(UI.Dialog.Node).Find(static page => page.IsRolling) is { } cat)
        {
            Await(() => !cat.IsRolling, () => stage.Run(0.5f));
            return new() { [Client.Me.Gem.Data.Name] = int.Parse(string.Concat(cat.cats.Select(static reel => reel.txtNum.Text))) };
        }
        if (UI.Dialog.CurrentScreen is GoldDialog furnace)
            return ReadGold(string.Concat(Studio.Find<Label>(furnace.tips.Node).Select(static tip => tip.Text)));
        if (Studio.Find<SummonResultDialog>(UI.Dialog.Node).Find(static dialog => dialog.isPlaying) is not { } altar) return [];
        Await(() => !altar.isPlaying, () => stage.Escape(isAtOnce: true)); // which hurries the cards, and greets the heroes among them
        return Studio.Find<AltarGoodsItem>(altar.Node).Select(static card => (card.labName.Text, Note: Amount().Match(card.labNote.Text)))
            .Where(static card => card.Note.Success) // the others are new heroes
            .GroupBy(static card => card.Note.Groups[1].Value is { Length: > 0 } stones ? stones : card.Text)
            .ToDictionary(static item => item.Key, static item => item.Sum(static card => int.Parse(card.Note.Groups[2].Value)));
    }

    /// <summary>Only what has come of it beyond the plain amount, which is no matter of luck.</summary>
    static Dictionary<string, int> ReadGold(string told)
    {
        if (ManyTimesOver().Match(told) is not { Success: true } lot) return [];
        int gold = int.Parse(lot.Groups[1].Value);
        return new() { [Client.Me.Gold.Data.Name] = gold - gold / int.Parse(lot.Groups[2].Value) };
    }

    static void Await(Func<bool> isOver, Action wait)
    {
        for (int waits = 0; !isOver(); waits++)
        {
            Assert.True(waits < Patience, "the lots never come to rest");
            wait();
        }
    }

    [GeneratedRegex(@"^(?:(.+) )?x(\d+)$")] private static partial Regex Amount();
    [GeneratedRegex(@"^获得金钱：(\d+)暴击x(\d+)$")] private static partial Regex ManyTimesOver();
}
