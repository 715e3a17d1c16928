using System.Buffers;

namespace OrvPlugin.Data.Json;

/// <summary>
/// Builds the tokens of a document from what a reader reports. Children are gathered on two shared stacks
/// first, so that every container is made once in its exact size.
/// </summary>
internal struct DocumentBuilder(JsonReader reader)
{
    PooledStack<Member> members;
    PooledStack<Slot> elements;

    public static JToken? Read(JsonReader reader)
    {
        if (!reader.Read()) return null;
        var builder = new DocumentBuilder(reader);
        try
        {
            return builder.Build().Token();
        }
        finally
        {
            builder.members.Release();
            builder.elements.Release();
        }
    }

    Slot Build() => reader.Token switch
    {
        JsonToken.ObjectStart => Slot.Of(BuildObject()),
        JsonToken.ArrayStart => Slot.Of(BuildArray()),
        _ => Slot.Of(reader),
    };

    JObject BuildObject()
    {
        var first = members.Count;
        while (reader.Read() && reader.Token != JsonToken.ObjectEnd)
        {
            var name = reader.Text;
            reader.Read();
            var value = Build();
            value.SetName(name);
            members.Push(new Member(name, value));
        }
        return new JObject(members.Pop(first));
    }

    JArray BuildArray()
    {
        var first = elements.Count;
        while (reader.Read() && reader.Token != JsonToken.ArrayEnd) elements.Push(Build());
        return new JArray(elements.Pop(first));
    }

    struct PooledStack<T>
    {
        T[]? places;

        public int Count { get; private set; }

        public void Push(T item)
        {
            if (places is null || Count == places.Length) Grow();
            places![Count++] = item;
        }

        /// <summary>Takes off all items from a position on; they stay readable until the next push.</summary>
        public ReadOnlySpan<T> Pop(int first)
        {
            var items = places.AsSpan(first, Count - first);
            Count = first;
            return items;
        }

        public void Release()
        {
            if (places is not null) ArrayPool<T>.Shared.Return(places, clearArray: true);
            places = null;
        }

        void Grow()
        {
            var larger = ArrayPool<T>.Shared.Rent(Math.Max(32, Count * 2));
            places.AsSpan(0, Count).CopyTo(larger);
            Release();
            places = larger;
        }
    }
}
