namespace MergeBlock;

/// <summary>The ways to the terms and to the privacy policy.</summary>
public sealed class UserAgreement : Component
{
    public void BtnAgreement() => Host.Native.OpenNativeView(VKPassLogin.TERMS_URL);
    public void BtnPolicy() => Host.Native.OpenNativeView(VKPassLogin.PRIVACY_URL);
}
