using System.Numerics;

namespace GameUI;

/// <summary>A tab that stands for a menu and is larger while that menu is open. Opening it is up to its layout.</summary>
public sealed class MainButton : Component, IClickable
{
    static readonly List<MainButton> mainButtonList = [];

    public UIType type = UIType.Dialog_MainMenu_Main;
    public Vector3 iScale = new(1.2f);
    public float smoothTime = 0.1f;

    /// <summary>What is shown while it is chosen, and what while it isn't.</summary>
    public Node[] goActive = [], goDisactive = [];

    Vector3 scaleSpeed;

    [NotASetting]
    public bool isSelected
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            SetGoActive(value);
        }
    }

    public void OnClick(Pointer pointer)
    {
        if (type == UIType.None) TextTip.Show("该功能尚未开启");
        else if (type != UIType.Menu_Adventure || FeatureDoor.IsOpen(Client.Campaign.GetFunc(CampaignType.Normal))) isSelected = true;
    }

    protected override void OnCreate() => mainButtonList.Add(this);
    protected override void OnEnable() => SetGoActive(isSelected);
    protected override void OnDestroy() => mainButtonList.Remove(this);

    protected override void OnLateFrame()
    {
        Node.Scale = Damp.Vector(Node.Scale, isSelected ? iScale : Vector3.One, ref scaleSpeed, smoothTime, Time.RealDelta);
        isSelected = type == UI.Dialog.CurrentMenu;
    }

    void SetGoActive(bool isChosen)
    {
        foreach (var other in mainButtonList)
            if (isChosen && other != this) other.isSelected = false;
        foreach (var node in goActive) node.Active = isChosen;
        foreach (var node in goDisactive) node.Active = !isChosen;
    }
}
