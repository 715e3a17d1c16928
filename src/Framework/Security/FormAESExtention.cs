namespace OrvPlugin.Security;

/// <summary>Adds enciphered fields to the form of an HTTP request.</summary>
public static class FormAESExtention
{
    public static void AddFieldAES(this ICollection<KeyValuePair<string, string>> form, string field, string value) =>
        form.Add(new(field, AESUtil.DefaultEncrypt(value)));

    /// <summary>Enciphers the field's name as well.</summary>
    public static void AddFieldAESAll(this ICollection<KeyValuePair<string, string>> form, string field, string value) =>
        form.AddFieldAES(AESUtil.DefaultEncrypt(field), value);
}
