namespace Game;

/// <summary>
/// The component that makes a character a fighter of some kind. It is added after the template was built, and tells the battle
/// of the character's first frame and of its death, with its own class.
/// </summary>
public abstract class CharacterKind : CharacterCom
{
    /// <summary>The ground that is open to everybody; the areas above lie behind doors.</summary>
    public const int OpenAreas = 7;

    protected DisplayHUD Hud => characterHealth.hud;

    /// <summary>How the names of its skills float above it.</summary>
    protected abstract FloatingText SkillNameStyle { get; }

    /// <summary>Puts it on a side, against all others, and lets it begin to work.</summary>
    protected void Enlist(CharacterUnion side, AIBase mind)
    {
        bool isPlayers = side == CharacterUnion.Union_2;
        Node.Tag = isPlayers ? LayerManager.playerTag : LayerManager.enemyTag;
        LayerManager.SetLayerRecursion(Node, isPlayers ? GameLayer.player : GameLayer.enemy);
        characterAttack.allyLayer = isPlayers ? LayerManager.player : LayerManager.enemy;
        characterAttack.attackLayer = LayerManager.CharacterLayer & ~characterAttack.allyLayer;
        characterState.union = side;
        characterAttack.allyUnion = side;
        characterAttack.enemyUnion = ~side;
        characterHealth.dropAfterDeath = true;
        characterHealth.enemySelectedTrigger.Node.Layer = (int)GameLayer.enemySelect;
        characterHealth.enemySelectedTrigger.Node.Active = !isPlayers;
        characterAi.InitAI(mind);
        characterControl.agent.AreaMask = OpenAreas;
        c.EnableGameCharacterCom();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        characterHealth.doDeath += HandleOnDeath;
        characterHealth.doHurt += (_, damage, murderer, _, _, _) => ShowHurt(damage, murderer);
        characterSkill.OnSkillPrepare += (use, slot) =>
            Hud.ShowSkillName(SkillNameStyle, slot.clientInfo!.Data.Name, use.IsByHand);
    }

    protected override void OnStart()
    {
        if (Client.Game.Pvp) MarkSide();
        GameEvent.Ins?.OnCharacterSpawn?.Invoke(GetType(), this);
    }

    protected virtual void ShowHurt(float damage, CharacterCom? murderer) => characterRenderer.Flinch(damage);

    protected virtual void HandleOnDeath(CharacterCom? murderer) => GameEvent.Ins?.OnCharacterDead?.Invoke(GetType(), this, murderer);

    /// <summary>Both teams of a duel may have the same heroes in the same clothes.</summary>
    void MarkSide()
    {
        var looks = SceneObjectManager.Ins;
        var ring = characterState.union == CharacterUnion.Union_2 ? looks?.ownSideRes : looks?.rivalSideRes;
        if (ring?.Build(Node) is not { } mark) return;
        mark.Scale *= characterHealth.skinRadius;
        characterHealth.doDeath += _ => mark.Active = false;
    }
}

/// <summary>Somebody who fights beside the player in the opening battle.</summary>
public sealed class TutorialAlly : CharacterKind
{
    protected override FloatingText SkillNameStyle => FloatingText.AllySkill;

    public static TutorialAlly SetTemplateToTutorialAlly(Node g)
    {
        var ally = g.Add<TutorialAlly>();
        ally.Enlist(CharacterUnion.Union_2, new PVPEnemyAI(ally.characterAi));
        ally.characterAi.AutoFindPath = ally.characterAi.AutoUseSkill = true;
        ally.characterControl.agent.AreaMask = Navigation.AllAreas;
        return ally;
    }

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff) =>
        Hud.InitProgress(HealthBar.Ally, DisplayHUD.Blue);
}
