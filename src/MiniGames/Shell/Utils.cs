using System.Numerics;
using Engine;
using MergeBlock.UI;
using OrvPlugin.Data.Json;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace MergeBlock.UI
{
    /// <summary>Something that is drawn by lot.</summary>
    public interface IRandomItem
    {
        /// <summary>How often it is drawn beside the others.</summary>
        int Weight { get; }
    }
}

namespace OrvPlugin.Common
{
    /// <summary>Small helpers of the mini-games: chance, saved values, lists in text.</summary>
    public static partial class Utils
    {
        /// <summary>Yes in so many of a hundred cases.</summary>
        public static bool GetRandom(int percent) => Random.Shared.Next(100) < percent;

        /// <summary>Yes with a chance from 0 to 1.</summary>
        public static bool GetRandom(float chance) => Random.Shared.NextSingle() < chance;

        /// <summary>One of them by lot.</summary>
        public static T RandomList<T>(IEnumerable<T> items) where T : IRandomItem =>
            Random.Shared.Draw<T>([.. items], static item => item.Weight);

        /// <summary>The value saved under a key on this device; an empty object when there is none.</summary>
        public static JToken GetJson(string key) => JToken.OptParse(SettingsAES.GetString(key), null) ?? new JObject();

        public static void SaveJson(string key, JToken value) => SettingsAES.SetString(key, value.ToString()!);

        /// <summary>The JSON text at a resource path.</summary>
        public static JToken? GetLocalJson(string path) =>
            JToken.Parse((GameResources.Load<TextResource>(path) ?? throw new FileNotFoundException($"There is no text \"{path}\"")).Text);

        /// <summary>Reads "1:2,3:4".</summary>
        public static Dictionary<K, V> Str2Dict<K, V>(
            string? text, Func<string, K> key, Func<string, V> value, char splitChar1 = ',', char splitChar2 = ':') where K : notnull
        {
            var map = new Dictionary<K, V>();
            if (string.IsNullOrEmpty(text)) return map;
            foreach (string piece in text.Split(splitChar1))
            {
                string[] parts = piece.Split(splitChar2);
                map[key(parts[0])] = parts.Length > 1 ? value(parts[1]) : throw new FormatException($"\"{piece}\" has no \"{splitChar2}\"");
            }
            return map;
        }

        /// <summary>Reads "1,2,3".</summary>
        public static T[] Str2TargetArr<T>(string text, Func<string, T> convert, char splitChar = ',') =>
            Array.ConvertAll(text.Split(splitChar), piece => convert(piece));

        /// <summary>A point on a curve that leaves for one point and arrives at another, t going from 0 to 1.</summary>
        public static Vector3 GetBezierPoint(float t, Vector3 start, Vector3 center, Vector3 end) =>
            (1 - t) * (1 - t) * start + 2 * t * (1 - t) * center + t * t * end;

        /// <summary>Fades a picture.</summary>
        public static Tween DoAlpha(Picture image, float endVal, float duration) => image.ColorTo(image.Color.WithAlpha(endVal), duration);

        /// <summary>In which week of its month a day is. Weeks begin on Monday, days at midnight UTC.</summary>
        public static int GetWeekInMonth(long timeStamp)
        {
            var day = DateTimeOffset.FromUnixTimeSeconds(timeStamp);
            int firstWeekday = ((int)day.AddDays(1 - day.Day).DayOfWeek + 6) % 7;
            return (day.Day - 1 + firstWeekday) / 7 + 1;
        }
    }
}
