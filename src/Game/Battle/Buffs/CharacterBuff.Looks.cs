namespace Game;

// How buffs are seen on the figure. Buffs of one look share its node, which is kept for the next.
public sealed partial class CharacterBuff
{
    const float SecondsBetweenWords = 0.35f, LongestWaitOfWords = 1;

    readonly Dictionary<string, Node?> looks = [];
    readonly List<Node> looksInUse = []; // once for each buff that shows it
    double nextWordsAt;

    /// <summary>Shows an effect of effects/buff until it is hidden again; null for "" and for what can't be shown.</summary>
    public Node? ShowEffect(string effect, float time)
    {
        if (effect == "") return null;
        if (!looks.TryGetValue(effect, out var look)) look = looks[effect] = Hang(effect);
        if (look == null) return null;
        looksInUse.Add(look);
        look.Active = true;
        foreach (var component in look.Components) (component as IEndsWithBuff)?.SetFadeTime(time);
        return look;
    }

    public void HideEffect(Node? look)
    {
        if (look != null && looksInUse.Remove(look) && !looksInUse.Contains(look)) look.Active = false;
    }

    /// <summary>Lets words float up as good or bad news; those that come together take turns.</summary>
    public void Tell(string words, bool isGood)
    {
        float wait = (float)Math.Max(nextWordsAt - Time.Now, 0);
        if (wait > LongestWaitOfWords) return;
        nextWordsAt = Time.Now + wait + SecondsBetweenWords;
        if (wait > 0) After(wait, () => ShowWords(words, isGood));
        else ShowWords(words, isGood);
    }

    void ShowWords(string words, bool isGood)
    {
        if (isGood) characterHealth.hud.ShowBuff(words);
        else characterHealth.hud.ShowDeBuff(words);
    }

    Node? Hang(string effect)
    {
        if (CharacterManager.TakeLook(effect) is not { } look) return null;
        look.Active = false;
        var point = look.Get<BuffEffect>()?.mpType ?? MountPointType.Foot;
        SceneObjectUtility.SetSceneObjectParent(look, characterSkill.mountPointsDic[point], true);
        return look;
    }
}
