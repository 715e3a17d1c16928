using System.Numerics;

namespace Game;

/// <summary>Lets somebody reel for as long as its clip for that takes.</summary>
public sealed class SkillBuffStun : SkillBuffControl
{
    public override void HandleOnSkillAffect(CharacterCom c)
    {
        if (c.characterState.animator.ClipOf("stun") is { } clip && !Resists(c, "无受击效果") && Lands(c))
            BuffStun.Stun(c, clip.Length, buffEffect, IconId);
    }
}

/// <summary>Taunts, also those who are immune to control.</summary>
public sealed class SkillBuffSarcasm : SkillBuffControl
{
    public SkillArg time = new();

    public override void HandleOnSkillAffect(CharacterCom c)
    {
        if (!Lands(c) || !TryReadTime(time, out float seconds)) return;
        BuffSarcasm.Sarcasm(c, User, seconds * GameFormula.CalcTough(c, true), buffEffect, IconId);
        Tell(c, "嘲讽", false);
    }
}

public enum RepelDirType { FromUser, FromSkill }

/// <summary>Throws back, except where many players fight one boss.</summary>
public sealed class SkillBuffRepel : SkillBuffControl
{
    public RepelDirType repelDirType;
    public SkillArg repelTime = new();

    /// <summary>How many times its distance the victim flies in a second; below 0 it is pulled near.</summary>
    public float repelSpeed = 10;

    public bool Fly = true;
    public float MaxHeight = 2;

    /// <summary>Whether those with more than a share of their life may stand firm, the likelier the more they have.</summary>
    public bool EnableLifeControl = true;
    public SkillArg HitLifePercent = new(), HitLifeRate = new();

    /// <summary>Whether the user chooses its target anew afterwards.</summary>
    public bool MakeAttackTargetNull = true;

    public override void HandleOnSkillAffect(CharacterCom c)
    {
        if (Client.Game.HasLastingBoss || Resists(c, "无击退效果")) return;
        bool lands = Lands(c) & IsWeakEnough(c); // both draw, whatever the first has drawn
        if (!lands || !TryReadTime(repelTime, out float seconds)) return;
        var from = repelDirType == RepelDirType.FromUser ? User.Position : skillBase.Node.WorldPosition;
        BuffRepel.Init(c, Fly, MaxHeight, seconds);
        BuffRepel.Repel(c, seconds, repelSpeed, c.Position - from, IconId);
        if (MakeAttackTargetNull) skillBase.skillInfo.user?.characterAttack.StopAttack();
    }

    bool IsWeakEnough(CharacterCom c) =>
        !EnableLifeControl || GameFormula.CalcControlSkillLifeHit(c, Read(HitLifePercent), Read(HitLifeRate));
}

/// <summary>A dash the way that the skill was aimed; with a speed below 0 a leap back.</summary>
public sealed class SkillBuffSprint : SkillBuffOnAffect
{
    const float WallSearch = 100;

    public float time = 1, speed;

    public override void HandleOnSkillAffect(CharacterCom c)
    {
        var aim = (skillBase.skillInfo.position - User.Position) with { Y = 0 };
        var direction = aim == default ? User.Node.Forward : Vector3.Normalize(aim);
        var way = speed < 0 ? -direction : direction;
        bool meetsWall =
            World.Get<Physics>().RayCast(User.Node.HigherPosition(0.5f), way, out var wall, WallSearch, LayerManager.Obstacles);
        BuffSprint.Sprint(c, speed, direction, User.Position + way * (meetsWall ? wall.Distance : WallSearch), time, IconId);
    }
}
