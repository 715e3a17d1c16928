/*
 * Collects the actions by reflection once, in the constructor, and afterwards only looks them up
 * by module and action, with upper and lower case told apart. Find refuses unknown names, while
 * Has merely tells.
 */
using System.Reflection;

namespace Realm.Actions;

/// <summary>Finds the method for a module word and an action word.</summary>
sealed class ActionTable
{
    const string Ending = "Actions";

    readonly Dictionary<(string Module, string Action), ActionMethod> methods = [];

    /// <summary>Takes in all classes of actions in the assemblies.</summary>
    public ActionTable(Assembly[] assemblies)
    {
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetTypes()))
        {
            if (type.IsAbstract || !type.IsSubclassOf(typeof(ModuleActions))) continue;
            if (!type.Name.EndsWith(Ending))
                throw new InvalidOperationException($"{type} has to be named after its module, as in \"MailActions\"");
            // MailActions.Send becomes ("Mail", "Send"). Public methods inherited from a base
            // class count too, except those of object. Add throws on a key that is already there,
            // so an action can't have overloads.
            foreach (var method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance))
                if (method.DeclaringType != typeof(object)) methods.Add((type.Name[..^Ending.Length], method.Name), new(type, method));
        }
    }

    public bool Has(string module, string action) => methods.ContainsKey((module, action));

    public ActionMethod Find(string module, string action) =>
        methods.GetValueOrDefault((module, action)) ?? throw Refusal.WrongRequest($"There is no action {module}.{action}");
}
