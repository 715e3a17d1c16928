/*
 * Forwards typed values to SettingsAES under the caller's key and holds no state of its own, so
 * two callers using the same key and type reach the same value.
 */
using OrvPlugin.Security;

namespace GameUI;

/// <summary>Small values kept on this device that nobody else can read; they are on the disk when the call returns.</summary>
public static partial class CommonUtil
{
    /// <summary>
    /// The key is passed on unchanged, so reading needs the exact spelling used here.
    /// </summary>
    public static void SetDataString(string key, string value) => SettingsAES.SetString(key, value);
    public static void SetDataInt(string key, int value) => SettingsAES.SetInt(key, value);
    public static void SetDataBool(string key, bool value) => SettingsAES.SetBool(key, value);
    public static void SetDataFloat(string key, float value) => SettingsAES.SetFloat(key, value);
    public static void SetDataDouble(string key, double value) => SettingsAES.SetDouble(key, value);
    /// <summary>
    /// A caller that passes null as the default must be ready to get null back.
    /// </summary>
    public static string? GetDataString(string key, string? defaultValue) => SettingsAES.GetString(key, defaultValue);
    public static int GetDataInt(string key, int defaultValue) => SettingsAES.GetInt(key, defaultValue);
    public static bool GetDataBool(string key, bool defaultValue) => SettingsAES.GetBool(key, defaultValue);
    public static float GetDataFloat(string key, float defaultValue) => SettingsAES.GetFloat(key, defaultValue);
    /// <summary>
    /// Pair it with SetDataDouble; nothing here converts between float and double.
    /// </summary>
    public static double GetDataDouble(string key, double defaultValue) => SettingsAES.GetDouble(key, defaultValue);
}
