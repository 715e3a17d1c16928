namespace Game;

/// <summary>
/// A crate or jar on the enemies' side, which breaks at the first hit. The battle hears of its end, but not of its coming.
/// </summary>
public sealed class DestructibleThing : CharacterCom
{
    const float RemainsSeconds = 1.5f;

    public void Apply()
    {
        Node.Tag = LayerManager.DestructibleThing;
        LayerManager.SetLayerRecursion(Node, GameLayer.enemy);
        characterAttack.Enabled = false;
        characterHealth.dropAfterDeath = true;
        characterHealth.enemySelectedTrigger.Node.Layer = (int)GameLayer.enemySelect;
        characterState.union = CharacterUnion.Union_4;
        characterControl.Stop();
        BuffImmunityControl.ImmunityControl(this, BuffBase.Endless, "", 0);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        characterHealth.doHurt += (_, _, murderer, _, _, _) => Break(murderer);
    }

    protected override void OnStart() => Apply();

    protected override void OnFrame()
    {
        if (CharacterManager.Ins == null) return;
        CharacterManager.TryAddCharacter(characterState);
        Enabled = false;
    }

    void Break(CharacterCom? murderer)
    {
        characterHealth.HP = 0;
        GameEvent.Ins?.OnCharacterDead?.Invoke(typeof(Enemy), this, murderer);
        if (characterState.animator.ClipOf("death") is null) characterRenderer.MainRenderer.Visible = false;
        Node.DestroyAfter(RemainsSeconds);
    }
}
