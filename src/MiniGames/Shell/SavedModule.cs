namespace Shell;

/// <summary>
/// A module whose state is one object in the save: <c>public int Day { get => this["Day"].OptInt(0); set => this["Day"] = value; }</c>
/// </summary>
public abstract class SavedModule(string key) : BaseModule
{
    readonly JObject state = Host.Save[key].OptObject();

    protected JToken this[string name]
    {
        get => state[name];
        set
        {
            state[name] = value;
            Host.Save[key] = state;
        }
    }
}
