/*
 * Finds components, parts and effects that neither the content nor the code puts to use, and holds
 * them against two lists that give a reason for each group. One test gathers class names from
 * layouts, scripts, tables and sources and matches them with component types found by reflection;
 * the other counts how often a template's name occurs beyond its own file. Both hand what is left
 * to Compare, which wants the list and the findings to be the same set. So a change in use, either
 * way, means a change in unmet or unmetTemplates.
 */
using System.Text.RegularExpressions;
using OrvPlugin.Focus;

namespace Game.Tests;

// What has been built and no player meets.
public sealed partial class LooseEndsTests
{
    /// <summary>Components that stand ready, and why nothing uses them.</summary>
    static readonly (string Reason, string Names)[] unmet =
    [
        ("switches that a number of the row throws; here a skill that does more has a file of its own", """
            SkillAffectSpecificRandomEnemyDelayBySkillArgs SkillBreakImmunityBySkillArg SkillBuffFaintBySkillArg
            SkillBuffFaintToSpecificEthnicBySkillArg SkillBuffImmunityBySpecialArg SkillExtraDamageToSpecificEthnicBySkillArg
            """),
        ("twins of skills' components: all files use another that does the same", """
            AttackTrailEnable GatherAutoDisactive SkillBuffArtifactFaint SkillBuffHoldCure_EarnFromSkillArg SkillChangeIcon
            SkillDamageSimpleWithImprove
            """),
        ("would end a fight by itself: a chief's life for a hero's, a foe whom nobody can reach, a blow that calls everybody slain", """
            SkillChangeHPWithTarget SkillDamageSimpleWithSpecialShow SkillHideCharacterDelay
            """),
        ("the looks of buffs here die away by themselves, and heavy figures have slow clips", """
            PlayAnimWhenSkillTimesUp SkillBuffFadeOut StateAnimationSpeed
            """),
        ("for a camera of the campaign's own; all battles share one, which begins where the party stands", """
            CameraStartPos GameModeCampaignCamera SnowController
            """),
        ("marks that do nothing by themselves, for scripts that want them", """
            GUIEnemyIndicator HelpTapCollider PauseAnimatorOnUseSkill PVPSpawn SkillActionCDShow
            """),
        ("for developers, who put them into a scene while they try something out", """
            _test_camera _test_camera1 CheckMountPoint CheckVisibilityTool ClientTest CommonPlayerSetting DrawSkillRange
            MoxShowOverdraw MsgSenderMoni ShockWaveTester SystemTimer TalExpButton TestAgent TestCampaignGameLoader TestGo TestLoad
            TestSceneCamera TestScreen TestUIGrey
            """),
        ("tools for effects and figures, which content/effects/README.md offers to whoever makes new ones", """
            AnimationDelay AnimatorPlayer AutoDestroySelfForAMoment ChangePartiColor ComponentDelay DelayDistanceParticle
            DisableAfterTime EffectMoveDistance EnableGameObjectDelay FixWorldRotate HeroChangeColor
            HeroChangeColor2One ImageEff_Curve ImageEff_Wave ImageEff_Wave_ByCurve ImageEff_Wave_Twirl LineRendererFadeout
            LineRendererTarget MeshPartiInheritRot MoveToSkillPos ObjectDelay ParticleChange ParticleFadeout
            ParticleIgnoreTimeScale PetEffect PulseMatAnim RandomActiveInHemisphere RandomShowInCube RandomStartRotation
            RandomTexOnEnable ScrollingTexture ShowOneByOne SimpleScale SkillSetTargetAtSpawn SpawnEffectOnEnable
            SpecialDealWhenGold SpriteSheetAnime StopMoveAfterTime SubjectShow TrailCtrl TrailRendFadeOut
            TrailSpriteSheetAnim TrailSpriteSheetAnim_origin TrailTrans
            """),
        ("tools for what moves inside screens, for whoever makes new ones", """
            ClipImageByMoveVert ClipImageEffect CommonLightController Gray HelpFingerSlide RedPointAnim RuneButton ScrollBottomPos
            ScrollChangePage ShrinkWindow TweenMoveSmooth UIEffect_ButtonLight UIEffect_RawImage_UVMove UIEffectCommon
            UIParticleClip
            """),
        ("for choosing by turning or dragging something to the middle; here one presses what one means, with a pointer or with keys",
            "RotateController RotateItem ScrollCenterOnChild"),
        ("pools and scenes here put everything back by themselves", """
            DestroyOnAwake DontDestroyThis LoadPrefabDelay LoadPrefabDontDestroyOnAwake LoadPrefabOnAwake ResetConqBoxEffect
            ResetLocalTransWhenDisabled ResetParticle ResetSmokeTrail ResetTrail ResetTransform TrailReset
            """),
        ("the drawing here spares what isn't seen, and weak devices, by itself", """
            DisableByDeviceLevel DisableMainMenuCamera DisableOtherOnEnable DisableWhenGamingScene PauseAnimatorWhenInvisiable
            VisibleToggleObject
            """),
        ("repairs for pictures and layouts that come from elsewhere", """
            ChangeTextMeshShader CommonRenderQ ImageSpriteReassign RawImagePot RenderQueueSet ScaleTools TextEx TextFontReassign
            UIEffect_CircleImage UISetLeftPosition UpdateDarkHolePosition
            """),
        ("twins: every layout uses another that does the same", """
            Atlas AudioButton AudioListenerControl CharacterCamera CommonDisableSelf CommonEnableBarValue CommonInput CommonInputShow
            CommonItem CommonItemAmountIcon CommonItemIconBuyClick CommonPlayerIconText CommonTagButton CommonTimeSendMsg
            GameAudioControl MoveDontResetPosition RotationAnimation ShowRankItemInfo SimpleScroller ToggleIconChange ToggleItem
            UIButtonActivate
            """),
        ("doors to what other doors lead to", """
            BK_ChooseHeroShow DialogCloseButtonNotSendEvent FightPrepareButton MainButton Menu3DSceneLoaderOnEnabel TalentButton
            WorldBossName
            """),
        ("for flat backgrounds that are dragged; the city is a place to walk in", """
            BackGroundMovement BackgroundRoot BGSceneDragController LookAtCamera MenuBackGroundCamera ParallaxLayer
            """),
        ("for scripts, films, phones and other languages", """
            BoardFit CGAudioPlay ScreenBlackLine ShowByLang TextHelper TextLocalizedHelper UITransparentController
            """),
        ("for screens that a remote control needs help with; none does", """
            FocusGuideItem FocusItemHoldButton FocusItemWithExcept FocusRoot
            FocusScrollViewHoldButton FocusScrollViewOtherButton
            """),
    ];

    /// <summary>Parts and effects that no file names.</summary>
    static readonly (string Reason, string Names)[] unmetTemplates =
    [
        ("for guilds' mercenaries and raids, which aren't open", "GuildBarPage GuildRaidsPage"),
        ("twins: every layout uses another that does the same", "BossRankingPanel BossRoomMate BroadcastTicker CostItem"),
    ];

    /// <summary>
    /// The text of all .tree files below the content folder, since an empty second part leaves
    /// Path.Combine's first path as it is. It leans on no other static field of the class: between
    /// the parts of a partial class, the order in which static fields are filled isn't defined.
    /// </summary>
    static readonly string layouts = string.Join('\n', Trees("").Select(File.ReadAllText));

    /// <summary>
    /// A component is met when its class name stands in a layout, script or table, when code makes
    /// it, or when a class that is met derives from it or gives it to a base as type argument.
    /// Names are compared without namespaces, so two classes of one name are met together.
    /// </summary>
    [Fact]
    public void EveryComponentIsMetByPlayers()
    {
        // Attached has three alternatives with a group each, and one succeeds per match. Groups
        // also holds the whole match in front, so the last successful one is the class. Add<Gray>(
        // and GetOrAdd<Gray>( give Gray, as do typeof(Gray) and new Gray, while
        // GetComponent<Gray>( gives nothing.
        var attached = sources.Values.SelectMany(static code => Attached().Matches(code))
            .Select(static place => place.Groups.Values.Last(static group => group.Success).Value);
        // In layouts and content a plain mention is enough. The sources have to match Attached, or
        // a class would be met by its own declaration.
        HashSet<string> named = [.. NamesIn(layouts), .. NamesIn(content), .. attached];
        Type[] components =
        [
            .. new[] { typeof(FocusItem), typeof(Client), typeof(Shell.Host) }.SelectMany(static type => type.Assembly.GetTypes())
                .Where(static type => type.IsSubclassOf(typeof(Component)) && !type.IsNested),
        ];
        // Starts from the classes that are named and adds their bases, since a base is at work in
        // what derives from it. The other way round it doesn't hold: a base that is named leaves
        // its subclasses unmet.
        var met = components.Where(type => named.Contains(type.Name)).SelectMany(WithBases).ToHashSet();
        // An abstract class can't be made, nor can a generic one without its argument, so neither
        // has to stand in the list.
        Compare(unmet, components.Where(type => type is { IsAbstract: false, IsGenericType: false } && !met.Contains(type))
            .Select(static type => type.Name));
    }

    /// <summary>
    /// A mention in any layout, script, table or source will do, as long as it isn't in the
    /// template's own file.
    /// </summary>
    [Fact]
    public void EveryPartAndEffectIsMetByPlayers()
    {
        var names = Name().Matches(layouts + content + string.Join('\n', sources.Values)).CountBy(static word => word.Value).ToDictionary();
        // The total includes the file's own text, so that is weighed against it. CostItem named
        // once in its own file and nowhere else gives 1 <= 1 and is unmet; one mention in another
        // layout makes it 2 > 1. A name that occurs nowhere gives 0 <= 0.
        Compare(unmetTemplates, Trees("parts").Concat(Trees("effects")).Concat(Trees("ui/Effects"))
            .Where(file => names.GetValueOrDefault(Path.GetFileNameWithoutExtension(file)) <= OwnMentions(file))
            .Select(static file => Path.GetFileNameWithoutExtension(file)));

        // Counts with the same pattern as the total, because the two numbers are compared.
        static int OwnMentions(string file) =>
            Name().Matches(File.ReadAllText(file)).Count(word => word.Value == Path.GetFileNameWithoutExtension(file));
    }

    /// <summary>
    /// Holds in both directions: what was found has to be listed, and what is listed has to be
    /// found. So the list can't keep a name that has come into use or is gone.
    /// </summary>
    static void Compare((string Reason, string Names)[] groups, IEnumerable<string> found)
    {
        // A null separator splits at any white space, so the names may be broken into lines and
        // indented freely.
        string[] listed = [.. groups.SelectMany(static group => group.Names.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))];
        // This unmet hides the field of the same name; here it is what the search found, sorted
        // for the message.
        string[] unmet = [.. found.Order()];
        string lost = string.Join(' ', unmet.Except(listed)), useful = string.Join(' ', listed.Except(unmet));
        Assert.True(lost == "", $"No player meets these; give them a place, let them go, or say in the list why they stay: {lost}");
        Assert.True(useful == "", $"The list can do without these, which have a place or are gone: {useful}");
    }

    /// <summary>
    /// Gives full paths, subfolders included. A folder that doesn't exist throws instead of giving
    /// an empty array.
    /// </summary>
    static string[] Trees(string folder) =>
        Directory.GetFiles(Path.Combine(DataFolder.Content, folder), "*.tree", SearchOption.AllDirectories);

    // Also what a base makes: SkillAddSimpleBuff<SimpleSilenceBuff> adds that buff.
    static IEnumerable<Type> WithBases(Type type)
    {
        // For a class A that derives from SkillAddSimpleBuff<SimpleSilenceBuff> this yields A,
        // that base, SimpleSilenceBuff and then the further bases up to object.
        for (var kind = type; kind is not null; kind = kind.BaseType)
        {
            yield return kind;
            foreach (var made in kind.GetGenericArguments()) yield return made;
        }
    }

    // Whatever makes a component by its class, which looking for one that is already there doesn't.
    [GeneratedRegex(@"\b(?!(?:Get(?!OrAdd)|AllBelow|Widgets)\w*<)\w+<(?:\w+\.)?(\w+)>\(|\btypeof\((\w+)\)|\bnew (\w+)\b")]
    private static partial Regex Attached();
}
