using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace GameUI;

/// <summary>Small values kept on this device that nobody else can read; they are on the disk when the call returns.</summary>
public static partial class CommonUtil
{
    [NotForScripts] public static void SetDataString(string key, string value) => SettingsAES.SetString(key, value);
    [NotForScripts] public static void SetDataInt(string key, int value) => SettingsAES.SetInt(key, value);
    [NotForScripts] public static void SetDataBool(string key, bool value) => SettingsAES.SetBool(key, value);
    [NotForScripts] public static void SetDataFloat(string key, float value) => SettingsAES.SetFloat(key, value);
    [NotForScripts] public static void SetDataDouble(string key, double value) => SettingsAES.SetDouble(key, value);
    [NotForScripts] public static string? GetDataString(string key, string? defaultValue) => SettingsAES.GetString(key, defaultValue);
    [NotForScripts] public static int GetDataInt(string key, int defaultValue) => SettingsAES.GetInt(key, defaultValue);
    [NotForScripts] public static bool GetDataBool(string key, bool defaultValue) => SettingsAES.GetBool(key, defaultValue);
    [NotForScripts] public static float GetDataFloat(string key, float defaultValue) => SettingsAES.GetFloat(key, defaultValue);
    [NotForScripts] public static double GetDataDouble(string key, double defaultValue) => SettingsAES.GetDouble(key, defaultValue);
}
