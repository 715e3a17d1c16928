using System.Numerics;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>How the screens follow the stack: each depth has a layer of its own, so that a dialog lies over what is below it.</summary>
public sealed partial class ModDialog
{
    const int OrdersPerLayer = 100;
    readonly List<Node> layers = [];

    /// <summary>The layer of a depth: 0 for menus, 1 for the first dialog and so on.</summary>
    public Node GetLayer(int index)
    {
        while (layers.Count <= index)
        {
            int depth = layers.Count;
            var layer = new Node(depth.ToString(), Node) { SiblingIndex = depth };
            layer.Add<UiRect>().Fill();
            layer.Add<Canvas>(canvas => canvas.Order = depth * OrdersPerLayer);
            layers.Add(layer);
        }
        return layers[index];
    }

    /// <summary>Brings parts back below a node, in their order.</summary>
    public void ResumeItem(IReadOnlyList<string> paths, Node parent)
    {
        ResumeItem(paths);
        Gather(paths, parent);
    }

    void Gather(IReadOnlyList<string> paths, Node parent)
    {
        for (int i = 0; i < paths.Count; i++)
        {
            if (GetBaseItem(paths[i]) is not { } item) continue;
            item.Node.SetParent(parent, keepWorldPlace: true);
            item.Node.SiblingIndex = i;
        }
    }

    void Hide(UIStack gone)
    {
        KeepAsLeft(gone);
        foreach (var type in gone.GetTypeList()) GetBaseUI<DialogUI>(type)?.HideUI();
    }

    void KeepAsLeft(UIStack stack)
    {
        foreach (var type in stack.GetTypeList())
            if (GetBaseUI<DialogUI>(type) is { } screen) stack.LeftScreens.Keep(screen);
    }

    void Remove(UIType type)
    {
        if (GetBaseUI(type) is not { } screen) return;
        FocusManager.Ins.ForgetScreen(screen.Node); // opened again, it begins on what it is for
        screen.HideUI();
        ClearUI(screen.Info);
    }

    /// <summary>
    /// Brings up the screens of a stack, making those anew that are gone: the uppermost goes on, the others lie below it.
    /// </summary>
    void Restore(UIStack from, UIStack to, bool tellEvents, bool tellKeptTop)
    {
        var types = to.GetTypeList();
        for (int depth = 0; depth < types.Count; depth++)
        {
            bool isTop = depth == types.Count - 1;
            BaseUIInfo? info;
            if (GetBaseUI(types[depth]) is { } kept)
            {
                info = kept.Info;
                MoveTo(GetLayer(depth), kept);
                if (from.HasOpenedAnew(kept.Info.Type, to)) Refill((DialogUI)kept, to);
                GoOn(kept, isTop, tellKeptTop);
            }
            else info = MakeAnew(to, depth, made => GoOn(made, isTop, true));
            if (tellEvents && info is not null) Tell(EventEnum.UI_EnterDialog, info.Type);
        }

        void GoOn(BaseUI screen, bool isTop, bool tell)
        {
            if (!isTop)
            {
                screen.PauseUI();
                Gather(screen.Info.ItemNames, screen.Node.Parent!); // a background that another menu took along is made anew
                return;
            }
            screen.ResumeUI();
            if (screen is MainUI) World.Get<Input>().HasOpened = true; // where windows are closed lies the map's button
            // What goes by itself, as when an hour strikes, may go under the hand of somebody who is about to press it.
            if (from.Top != to.Top && ModDataPack.IsUnasked) MainUICamera.instance.IgnoreLatePresses();
            if (tell) OnBack?.Invoke(from, to);
        }
    }

    /// <summary>Loads a screen again; a dialog gets what it was last opened with. Null when nothing is known of this type.</summary>
    BaseUIInfo? MakeAnew(UIStack step, int depth, Action<BaseUI> onDone)
    {
        var type = step.GetTypeList()[depth];
        var last = step.Openings.GetValueOrDefault(type);
        if ((last.Info ?? BaseUIInfo.Get(type)) is not { } info) return null;
        base.ShowUI<BaseUI>(info, made =>
        {
            last.Fill?.Invoke(made);
            step.LeftScreens.Restore((DialogUI)made);
            PutOn(GetLayer(depth), made);
            onDone(made);
        });
        return info;
    }

    // The same screen was open once more further up, and shows what it got there.
    static void Refill(DialogUI screen, UIStack step) => screen.AwaitData(() =>
    {
        step.Openings[screen.Info.Type].Fill(screen);
        screen.SetData();
    });

    // A screen sinks when one below it was closed; left where it was, it would cover the next dialog.
    void MoveTo(Node layer, BaseUI screen)
    {
        var old = screen.Node.Parent;
        if (old == layer) return;
        foreach (string path in screen.Info.ItemNames)
            if (GetBaseItem(path) is { } part && part.Node.Parent == old) PutOn(layer, part);
    }

    static void PutOn(Node layer, BaseItem part)
    {
        part.Node.SetParent(layer);
        part.Node.SetPose(Vector3.Zero, Quaternion.Identity, Vector3.One);
    }
}
