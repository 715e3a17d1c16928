using ImGuiNET;

namespace Game;

/// <summary>In a test battle, Q, W and E cast the first three skills of a hero where the pointer is; F12 chooses the hero.</summary>
public sealed class KeyBoardSkillTest : Component
{
    const string DebugTitle = "Test skills";
    const float WalkSpeed = 2;

    static readonly Key[] Keys = [Key.Q, Key.W, Key.E];

    public int TestHeroIndex;

    /// <summary>Casts a skill, ready or not, and makes it the one on the hero's button.</summary>
    public void MoveToMousePointUseSkill(int index)
    {
        if (Hero.HeroList[TestHeroIndex] is not { IsAlive: true } hero) return;
        var slot = hero.characterSkill.skillSlots[index];
        hero.c.heroInfo!.MainSkill = index;
        GameModeBase.gameUIInterface?.InitHeroSkill(TestHeroIndex, index, slot);
        if (slot.isPassive) TextTip.Show(slot.isActive ? "被动技能，已开启" : "被动技能，未开启");
        else if (World.Get<Drawing>().MainCamera?.RayThrough(World.Get<Input>().PointerPosition) is var (from, way)
            && World.Get<Physics>().RayCast(from, way, out var hit, layers: LayerManager.terrain | LayerManager.enemySelect))
            hero.characterSkill.AskAt(slot, hit.Point with { Y = hero.Position.Y }, true);
    }

    public void ShakeCamera() => CameraShake.Shake(World, new());

    protected override void OnStart() => World.Get<DebugWindows>().Add(DebugTitle, FillDebugWindow);
    protected override void OnDestroy() => World.Get<DebugWindows>().Remove(DebugTitle);

    protected override void OnFrame()
    {
        for (int i = 0; i < Keys.Length; i++)
            if (World.Get<Input>().WasPressed(Keys[i])) MoveToMousePointUseSkill(i);
    }

    void FillDebugWindow()
    {
        for (int i = 0; i < Hero.HeroList.Count; i++)
        {
            if (ImGui.Button($"{i}")) UIInterface.ChangeControledHere(TestHeroIndex = i);
            ImGui.SameLine();
        }
        if (ImGui.Button("shake")) ShakeCamera();
        if (!Client.Game.IsOpening) return;
        if (ImGui.Button("生成怪物")) GameModeTutorial.Ins?.SpawnEnemy();
        if (ImGui.Button("run")) CloseUp();
    }

    /// <summary>Sends all others at a walk to their places behind the first hero.</summary>
    static void CloseUp()
    {
        if (Hero.HeroList[0] is not { } first) return;
        foreach (var hero in Hero.Party.Where(static hero => hero.GetherIndex != 0))
        {
            hero.characterControl.ChangeMoveSpeed(WalkSpeed, false);
            hero.characterState.RunTo(Hero.GetPositionByType(first.Node, hero.GetherIndex));
        }
    }
}
