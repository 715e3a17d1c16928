namespace GameUI;

/// <summary>The nest alone on a screen. The pets' court has it as a page, so nothing in the game opens this; scripts can.</summary>
public sealed class PetHatchBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetHatch, [MenuBackground, "UI/Dialog/Pet/PetHatchBoard"]);

    public HatchContent page = null!;

    public static PetHatchBoard? instance => UI.Dialog.GetBaseUI<PetHatchBoard>(ThisInfo.Type);

    public static void Show() => UI.Dialog.ShowUI<PetHatchBoard>(ThisInfo);

    public override void SetData() => page.RefreshData();
    public override void Renew() => SetData();
}
