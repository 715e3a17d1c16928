/*
 * Swaps the kinds of the main screen's entries for one sample kind and puts the real ones back on
 * disposal. The constructor reads which feature stands at which place and writes Entry into
 * MainEntry.Kinds, so it has to run before the screen is built. Each Entry then looks its feature
 * up by the name of its node.
 */
namespace Game.Tests.Scene;

/// <summary>Takes the places of the main screen's entries for a while, so that the bars can be tried with any features.</summary>
sealed class SampleEntries : IDisposable
{
    /// <summary>Every place, with a feature that could stand there.</summary>
    public const string All = "HeroListName=Hero PackageName=Bag EnchantName=Intensify AltarName=Altar ArtifactName=Artifact PetName=Pet " +
        "MountName=Mount FriendListName=Friend GamePlatName=GameCenter AdventureName=Campaign DailyTaskName=Task.DailyTask PVEName=PVE " +
        "PVPName=PVP GuildName=Guild RechargeName=Recharge MallName=Mall ActivityListName=Activity.Normal SignInName=SignIn " +
        "NormalStoreName=Shop.Normal MoneyTreeName=MoneyTree AlchemyName=Alchemy GodOrderName=GodOrder FirstRechargeName=FirstRecharge " +
        "CarnivalName=Carnival LimitHeroName=LimitHero ActivityShopName=Activity.Shop WorldBossButton=WorldBoss TreasureBtn=Treasure " +
        "MailListName=Mailbox RankListName=LeaderBoard AchieveName=Achieve NoticeListName=Activity.Notice GuideListName=Guide " +
        "HelperName=Helper";

    /// <summary>
    /// Static because entries are registered only by type and get no reference to the instance that
    /// holds their features.
    /// </summary>
    static Dictionary<string, string> features = [];
    /// <summary>
    /// Copied before the constructor's body overwrites the table.
    /// </summary>
    readonly Dictionary<string, Type> real = new(MainEntry.Kinds);

    /// <param name="places">Such as "PackageName=Bag PetName=Pet".</param>
    public SampleEntries(string places)
    {
        features = places.Split(' ').Select(static place => place.Split('=')).ToDictionary(static pair => pair[0], static pair => pair[1]);
        // Real places that weren't named are replaced too; having no feature, they stay hidden.
        foreach (string place in features.Keys.Union(real.Keys)) MainEntry.Kinds[place] = typeof(Entry);
    }

    public static Entry Find(string place) => UI.Dialog.Node.Find(place)!.Get<Entry>()!;

    public void Dispose()
    {
        // Cleared first, since places that the real table lacks may have been added.
        MainEntry.Kinds.Clear();
        foreach (var (name, kind) in real) MainEntry.Kinds[name] = kind;
    }

    public sealed class Entry : MainEntry
    {
        public readonly NotifyMark news = new();
        public bool isOver;
        public int opened;

        protected override NotifyMark Notify => news;
        public override bool IsShow => !isOver && features.ContainsKey(Node.Name);
        public override SystemFunc? GetSystemFunc() =>
            features.TryGetValue(Node.Name, out string? name) ? Client.FuncMgr.GetFunc(name) : null;
        public override void Show() => opened++;
    }
}
