namespace GameUI;

/// <summary>A pet's name with its sex, sort, rating and battle power.</summary>
public sealed class PetHeading : Component
{
    public Label name = null!, battlePoint = null!, txtPetType = null!;
    public Picture rank = null!;

    /// <summary>A washed pet has no sex of its own.</summary>
    public Label? gender;

    public void SetData(PetInfo pet)
    {
        name.Text = Label.Escape(pet.Data.Name);
        gender.Write(pet.Sex == PetSex.Male ? "雄" : "雌");
        txtPetType.Text = pet.Status switch { PetStatus.Wild => "野生", PetStatus.Mutation => "变异", _ => pet.IsSenior ? "珍稀" : "宝宝" };
        battlePoint.Text = pet.IsWild ? "洗炼后方可驯服" : $"评分 {pet.PetBattlePoint:#,0}";
        rank.SetShown(!pet.IsWild);
        if (!pet.IsWild) rank.Show(ModPet.PetAtlasName, $"Rating_{pet.GetPetRating()}");
    }
}

/// <summary>A bar with "3/5" on it that glides to its new place.</summary>
public sealed class PetProgress : Component
{
    const float BarsPerSecond = 2;

    float _endValue;

    public ProgressBar _slider = null!;
    public Label text = null!;

    /// <summary>Says that this is better than before.</summary>
    public Node goBetter = null!;

    public void SetData(float value, float most, string remark = "")
    {
        _endValue = most > 0 ? Math.Min(value / most, 1) : 0;
        text.Text = $"{value:0.##}/{most:0.##}{remark}";
    }

    public void SetFull(string word)
    {
        _endValue = 1;
        text.Text = word;
    }

    protected override void OnFrame()
    {
        float step = BarsPerSecond * Time.Delta;
        if (_slider.Value != _endValue) _slider.Value += Math.Clamp(_endValue - _slider.Value, -step, step);
    }
}

/// <summary>A pet's level, experience and energy.</summary>
public sealed class PetVitals : Component
{
    public Label level = null!;
    public PetProgress expProcess = null!;
    public PetEnergyLine energy = null!;

    public void SetData(PetInfo pet)
    {
        level.Text = $"LV.{pet.Level}";
        if (pet.Level.IsMaxExp) expProcess.SetFull(LevelBar.ExpOf(pet.Level));
        else expProcess.SetData(pet.Level.NowLevelExp, pet.Level.NowLevelMaxExp);
        energy.SetData(pet);
    }
}

/// <summary>A pet's energy, which comes back while it is shown.</summary>
public sealed class PetEnergyLine : Component
{
    PetInfo? pet;

    public PetProgress bar = null!;

    public void SetData(PetInfo shown)
    {
        pet = shown;
        ShowNow();
    }

    protected override void OnStart() => Every(1, ShowNow);

    void ShowNow()
    {
        if (pet is not null) bar.SetData(pet.PetEnergy.NowValue, pet.Energy_Max);
    }
}

/// <summary>A pet's six aptitudes and its growth, each against its most.</summary>
public sealed class PetQuality : Component
{
    /// <summary>In the order of <see cref="QualityType"/>.</summary>
    public PetProgress[] lines = [];

    /// <param name="remark">What stands behind an aptitude's numbers.</param>
    public void SetData(PetInfo pet, Func<QualityType, string>? remark = null)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            var (value, most, _) = pet.GetQuality(QualityType.Life + i);
            lines[i].SetData(value, most, remark?.Invoke(QualityType.Life + i) ?? "");
        }
    }

    public void Mark(List<bool>? better)
    {
        for (int i = 0; i < lines.Length; i++) lines[i].goBetter.Active = better?.ElementAtOrDefault(i) ?? false;
    }
}
