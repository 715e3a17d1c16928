namespace GameUI;

/// <summary>Signing in with name and password.</summary>
public sealed class LoginUI : LoadUI
{
    public static void Show(string? account, string? password) => throw new NotImplementedException();
}

/// <summary>A new account.</summary>
public sealed class RegisterUI : LoadUI
{
    public static void Show() => throw new NotImplementedException();
}

/// <summary>The choice among several ways to sign in.</summary>
public sealed class ChooseLoginUI : LoadUI
{
    public static void Show() => throw new NotImplementedException();
}

/// <summary>Signing in through the channel.</summary>
public sealed class SDKLoginUI : LoadUI
{
    public static void Show() => throw new NotImplementedException();
}

/// <summary>Name and ID card of the player.</summary>
public sealed class BindCardUI : TipUI
{
    public static void Show() => throw new NotImplementedException();
}
