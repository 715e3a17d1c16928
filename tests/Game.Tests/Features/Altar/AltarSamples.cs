/*
 * Provides the pictures of summoning. The methods marked SampleOf each open one dialog with
 * made-up goods, while those marked Sheet sign in, play a scene and shoot it on the way.
 * ComeToTheAltar is the shared beginning for a new player; the other scenes start from an ordinary
 * sign-in. Listeners have to be registered before the altar is used in the scenes that play a
 * summoning.
 */
namespace Game.Tests.Features;

/// <summary>The altars, a summoning from beginning to end, and the limited-time hero.</summary>
static class AltarSamples
{
    /// <summary>
    /// Ten different items of 12 each, enough for a tenfold call; the single call takes the first
    /// of them.
    /// </summary>
    static List<RewardItemInfo> Goods => [.. new[] { 48012, 30401, 1000042, 40200, 30904, 31200, 23104, 48027, 30100, 30302 }
        .Select(static item => new RewardItemInfo(item, 12))];

    [SampleOf(typeof(AltarItemDialog))] static void Reveal() => AltarItemDialog.Show(Client.Altar[2]!, AltarCallType.Call10, Goods);
    [SampleOf(typeof(LimitHeroCallItemDialog))] static void RevealLimited() =>
        LimitHeroCallItemDialog.Show(AltarCallType.Call1, Goods[..1]);
    [SampleOf(typeof(AltarItemListDialog))] static void ShowOdds() => AltarItemListDialog.Show(Client.Altar[1]!);
    [SampleOf(typeof(GetHeroBoard))] static void Present() => GetHeroBoard.Show(Client.Hero[8004]!, new(48004, 45));

    /// <summary>Brings a new player to the level at which the altar opens, and before it.</summary>
    public static void ComeToTheAltar(SignedInStage stage)
    {
        // The amount is the whole experience of the next level, so one gift is enough to rise. The
        // reply is applied to the bag, or the game wouldn't know of it.
        Client.DataPack.Ask("RandomPlay", "Give", [20101, Client.Me.Level.NextLevelExp], Assert.True, static reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null));
        stage.Run(1);
        UI.EventMgr.RegisterListener();
        AltarBoard.Show();
        stage.Run(1);
    }

    [Sheet]
    static void FirstSummoning(Studio studio)
    {
        var stage = studio.SignIn(Account.New);
        ComeToTheAltar(stage);
        studio.Shoot();
        stage.Press("开光一次");
        // Eight shots at 0.45 seconds cover about 3.6 seconds of the summoning.
        studio.Strip(shots: 8, every: 0.45f);
        stage.Escape();
        studio.Shoot();
        stage.Escape();
        studio.Shoot();
        stage.Press("HuanShi");
        studio.Shoot();
    }

    [Sheet]
    static void Altars(Studio studio)
    {
        var stage = studio.SignIn();
        AltarBoard.Show();
        studio.Run(1);
        // The odds come last and are opened from ShanHai, the altar chosen just before.
        foreach (string press in new[] { "YingShi", "HuanShi", "ShanHai", "查看概率" })
        {
            stage.Press(press);
            studio.Shoot();
        }
    }

    [Sheet]
    static void Summoning(Studio studio)
    {
        var stage = studio.SignIn();
        UI.EventMgr.RegisterListener();
        AltarBoard.Show();
        studio.Run(1);
        stage.Press("HuanShi");
        stage.Press("开光十次");
        studio.Strip(shots: 3, every: 0.3f);
        // Ends when another ten calls are offered. The limit of 30 turns, about 21 seconds, keeps
        // a summoning that got stuck from running on for ever.
        for (int turn = 0; turn < 30 && !stage.Texts().Contains("再开十次"); turn++)
        {
            studio.Run(0.7f);
            // The first four turns are shot in any case, later ones only while a hero is
            // presented. Escape comes after the shot, or the presentation would be gone from the
            // picture.
            if (turn < 4 || GetHeroBoard.instance is not null) studio.Shoot();
            if (stage.Texts().Contains("应灯而来")) stage.Escape();
        }
        studio.Run(0.5f);
        studio.Shoot();
    }

    [Sheet]
    static void LimitHeroScored(Studio studio)
    {
        studio.SignIn();
        // The calls come before the board opens, so that it has a score to show: at 10 points a
        // draw, 300.
        for (int times = 0; times < 3; times++) Client.LimitHero.LimitHeroInfo!.Call_10(static (_, _) => { });
        LimitHeroBoard.Show();
        studio.Run(3);
    }
}
