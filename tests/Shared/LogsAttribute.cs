using System.Reflection;
using Xunit.Sdk;

namespace Tests;

/// <summary>Says of a test, or of all in a class, that mistakes with these texts are logged on purpose.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Class)]
public sealed class LogsAttribute(params string[] texts) : BeforeAfterTestAttribute
{
    public override void Before(MethodInfo methodUnderTest) => Mistakes.Expect(texts);
}
