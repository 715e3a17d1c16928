using System.Text;

namespace GameUI;

/// <summary>The questions that players ask most; any number of them can be unfolded.</summary>
public sealed class UserQuestionBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_UserQuestion, [MenuBackground, "UI/Dialog/Guide/UserQuestionBoard"]) { SortIndex = 0 };

    /// <summary>The column that takes the questions.</summary>
    public Node m_ListContent = null!;

    public CharacterRotate figure = null!;

    /// <summary>The hero who answers.</summary>
    public int adviser;

    public static void Show() => UI.Dialog.ShowUI<UserQuestionBoard>(ThisInfo);

    public override void SetData()
    {
        if (m_ListContent.Children.Count > 0) return;
        figure.ShowSingleHero(Client.Hero[adviser]!);
        foreach (var question in Client.Guide.UserQuestionInfos)
            UI.LoadMenuAsSceneObject(m_ListContent, ListItemName.UserQuestionItem)!.Get<UserQuestionItem>()!.SetData(question);
    }
}

/// <summary>A frequent question; a click shows or hides its answer.</summary>
public sealed class UserQuestionItem : Component
{
    const int r_WordInLine = 37;
    static readonly Color m_OriginColor = new(113 / 255f, 60 / 255f, 6 / 255f), m_ChangeColor = new(42 / 255f, 113 / 255f, 6 / 255f);

    public Label title = null!, info = null!;
    public Node dropBtn = null!;

    /// <summary>Breaks a text into lines of one length; punctuation hangs over rather than beginning a line.</summary>
    public static string SetTextFormat(string text)
    {
        var lines = new StringBuilder();
        int count = 0;
        foreach (char letter in text)
        {
            if (count >= r_WordInLine && !char.IsPunctuation(letter))
            {
                lines.Append('\n');
                count = 0;
            }
            if (letter == '\n') count = 0;
            lines.Append(letter);
            count++;
        }
        return lines.ToString();
    }

    public void SetData(UserQuestionInfo question)
    {
        title.Text = question.title;
        info.Text = SetTextFormat(question.info);
        Unfold(false);
    }

    public void Fold() => Unfold(!info.IsWorking);

    void Unfold(bool isOpen)
    {
        info.Node.Parent!.Active = isOpen;
        dropBtn.Angles = new(0, 0, isOpen ? -90 : 0);
        title.Color = isOpen ? m_ChangeColor : m_OriginColor;
    }
}
