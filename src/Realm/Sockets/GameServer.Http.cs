using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;
using OrvPlugin.Security;

namespace Realm.Sockets;

// The same requests without a standing line, so that nothing can be pushed to who sends them.
sealed partial class GameServer
{
    /// <summary>Does the requests of a form in their order, and gives their replies as texts under their numbers.</summary>
    public string AnswerBatch(IFormCollection form, CipherKey? key)
    {
        var replies = new JObject();
        foreach (var message in ReadBatch(form["pack"].ToString(), key))
        {
            string reply;
            List<Connection> told;
            lock (realm.Gate)
            {
                var request = new Request(realm);
                reply = Guard(message, () => message is { Module: "System", Action: "Login" }
                    ? sessions.Login(null, message)
                    : RecallOrDo(sessions.FindWithoutLine(form["player_id"], form["token"]), message, request));
                told = QueuePushes(request);
            }
            foreach (var other in told) _ = other.Flush();
            replies[$"{message.Number}"] = Message.ReplyIn(reply).ToString();
        }
        return key is null ? replies.ToString() : AESUtil.Encrypt(replies.ToString(), key.Key, key.IV);
    }

    static IEnumerable<Message> ReadBatch(string text, CipherKey? key)
    {
        try { text = key is null ? text : AESUtil.Decrypt(text, key.Key, key.IV); }
        catch (Exception fault) when (fault is FormatException or CryptographicException) { return []; } // whoever speaks there has no key
        return JArray.OptParse(text).Select(static request => Message.Read(request.GetObject())).OfType<Message>();
    }
}
