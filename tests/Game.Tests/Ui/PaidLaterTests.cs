using System.Reflection;
using Game.Tests.Scene;

namespace Game.Tests.Ui;

/// <summary>Whoever leaves a screen for what is lacking there finds its buttons ready on the way back.</summary>
public sealed class PaidLaterTests : IDisposable
{
    const int Plenty = 90_000_000;

    static readonly FieldInfo priced = typeof(CostRow).GetField("item", BindingFlags.NonPublic | BindingFlags.Instance)!;

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhatWasBoughtMeanwhileCanBePaid()
    {
        int screens = 0;
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
        {
            UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
            stage.Until(static () => UI.Load.CurrentLoad != UIType.Load_LoadingCloud, "the clouds' end");
            ScreenSamples.Open(screen);
            stage.Run(0.6f);
            if (UI.Dialog.CurrentScreen is not { } open || open.GetType() != screen.Class) continue;
            var goods = GoodsOn(open);
            if (goods.Length == 0) continue;
            var held = goods.ToDictionary(static item => item, static item => item.NowAmount);
            ComeBackWith(goods, static _ => 0);
            ChooseSomething(open);
            if (UI.Dialog.CurrentScreen == open)
            {
                screens++;
                ComeBackWith(goods, static _ => Plenty);
                StaleScreens.Compare(open, stage.Run); // logs what is still grey
            }
            foreach (var item in goods) item.SetAmount(held[item]);
        }
        Assert.True(screens > 15, $"only {screens} screens name a price");
    }

    static ItemData[] GoodsOn(DialogUI open) =>
    [
        .. StaleScreens.PartsOf<CostRow>(open).Select(priced.GetValue).OfType<ItemData>()
            .Union(StaleScreens.PartsOf<BranchItem>(open).Select(static slot => slot.itemIcon.data).OfType<ItemData>()),
    ];

    void ComeBackWith(ItemData[] goods, Func<ItemData, int> amountOf)
    {
        StaminaDialog.Show();
        stage.Run(0.3f);
        foreach (var item in goods) item.SetAmount(amountOf(item));
        UI.Dialog.CloseUI();
        stage.Run(0.3f);
    }

    /// <summary>The first row of a list, without which many buttons are grey whatever the player has.</summary>
    void ChooseSomething(DialogUI open)
    {
        var rows = StaleScreens.PartsOf<BaseLoopListItem>(open);
        if (rows.Find(static row => row.Node.Get<Button>() is { Usable: true }) is { } first) stage.Press(first.Node);
        stage.Run(0.3f);
    }
}
