using OrvPlugin.Tests;

namespace Game.Tests.Features;

/// <summary>What the tests of offers do again and again.</summary>
static class Shopper
{
    public const int Gold = 10100, Gems = 10200, Score = 10350, Horn = 10121, CashTicket = 30700;

    public static UIType Top => UI.Dialog.CurrentStack.Top;

    /// <summary>Signs in with no cash tickets, so that the test purse asks.</summary>
    public static SignedInStage SignIn(TestClock clock, Account account = Account.Tester)
    {
        var stage = new SignedInStage(account, clock: clock);
        Items.Purse.Set(CashTicket, 0);
        return stage;
    }

    /// <summary>Lets the clock jump, and the game notice.</summary>
    public static void Pass(this SignedInStage stage, TestClock clock, TimeSpan time)
    {
        clock.Time += time;
        stage.Run(4);
    }

    /// <summary>Agrees to the test purse's question, and waits for its answer.</summary>
    public static void PayByPurse(this SignedInStage stage)
    {
        stage.Press("测试支付");
        World.Current.StepUntil(static () => !Client.IAP.PayPlugin.IsPaying, static () => "the purse doesn't answer");
        stage.Run(1);
    }

    /// <summary>Closes the dialog of what was got.</summary>
    public static void TakeGoods(this SignedInStage stage)
    {
        stage.Run(1.5f);
        stage.Press("确定");
    }

    /// <summary>Whether the realm does what a game asks of it behind the screens' backs.</summary>
    public static bool Allows(this SignedInStage stage, string module, string action, params JToken[] parameters)
    {
        bool isAllowed = false;
        Client.DataPack.AddPack(new()
        {
            M = module, A = action, P = new(parameters), NotShowWating = true, FailsAtOnce = true, OnDone = isDone => isAllowed = isDone,
        });
        stage.Run();
        return isAllowed;
    }

    /// <summary>Orders and pays with cash tickets, but claims nothing, as when the game ends at that moment.</summary>
    public static void PayOnly(this SignedInStage stage, string module, string action, params JToken[] parameters)
    {
        Items.Purse.Set(CashTicket, 1000);
        Client.DataPack.Ask(module, action, new(parameters), Assert.True,
            reply => Client.IAP.ConsumeCashTicket(reply[module == "Pay" ? 0 : 1].AsString(), Assert.True));
        stage.Run();
    }
}
