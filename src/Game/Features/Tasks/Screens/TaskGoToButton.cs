namespace GameUI;

/// <summary>Leads to the screen that a row of the game data names.</summary>
public sealed partial class TaskGoToButton : Component, IClickable
{
    public Label? txtBtn;
    string? ownCaption;

    [NotASetting] public string strGotoViewName { get; private set; } = "";
    [NotASetting] public string strGotoViewArgs { get; private set; } = "";

    /// <param name="strBtnText">Empty for the word that the layout gives.</param>
    public void SetData(string strName, string strArgs, string strBtnText)
    {
        (strGotoViewName, strGotoViewArgs) = (strName, strArgs);
        ownCaption ??= txtBtn?.Text ?? "";
        txtBtn.Write(strBtnText == "" ? ownCaption : strBtnText);
    }

    public void OnClick(Pointer pointer)
    {
        if (strGotoViewName != "" && strGotoViewArgs == "") Screens.Show(strGotoViewName);
    }
}
