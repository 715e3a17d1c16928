using Game.Tests.Core;
using OrvPlugin.Data.SQLite;

namespace Game.Tests.Battle;

/// <summary>The shipped heroes and content with nobody signed in and no interface: all that a <see cref="Fight"/> needs.</summary>
sealed class FightWorld : IDisposable
{
    readonly bool wasLogging = Log.InfoEnabled;
    readonly TestHost host;

    public FightWorld()
    {
        Stage.OpenContent();
        Log.InfoEnabled = false;
        host = new(
            typeof(ModDataPack), typeof(ModIcon), typeof(ModItem), typeof(ModPlayer), typeof(ModBag), typeof(ModSkill),
            typeof(ModExclusive), typeof(ModTalent), typeof(ModSoulBadge), typeof(ModHistory), typeof(ModEquip), typeof(ModBuff),
            typeof(ModMantra), typeof(ModHero), typeof(ModVIP), typeof(ModPet), typeof(ModMeridian), typeof(ModArtifact),
            typeof(ModConquest), typeof(ModGame));
        try
        {
            using var db = new DbAccess();
            db.OpenFromFile(PackedTables.Location, PackedTables.Password);
            foreach (var module in Client.Ins.Node.Components.OfType<ClientModule>()) TestHost.ReadTables(module, db);
        }
        catch
        {
            Dispose(); // there can be only one host
            throw;
        }
    }

    /// <summary>The numbers of all heroes that players can have.</summary>
    public static int[] Heroes => [.. Client.Hero.GetAllHeros(0, true).Select(static hero => hero.ID).Order()];

    /// <summary>Those and all monsters and bosses; the townsfolk, whose numbers are longer, never fight.</summary>
    public static int[] Fighters =>
        [.. Client.Hero.GetAllHeros(0, false).Select(static hero => hero.ID).Where(static id => id < 10000).Order()];

    /// <summary>All skills, also the better ones that come with exclusive equipment.</summary>
    public static List<SkillData> Skills
    {
        get
        {
            List<SkillData> all = [];
            foreach (var skill in Client.Skill) all.Add(skill);
            return [.. all, .. Client.Exclusive.ExclusiveSkillDatas.Values];
        }
    }

    public void Dispose()
    {
        host.Dispose();
        Log.InfoEnabled = wasLogging;
    }
}
