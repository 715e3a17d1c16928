using System.Buffers;

namespace OrvPlugin.Data.Json;

/// <summary>
/// Builds the tokens of a document from what a reader reports. Children are gathered on two shared stacks
/// first, so that every container is made once in its exact size.
/// </summary>
internal struct DocumentBuilder(JsonReader reader)
{
    PooledStack<Member> _members;
    PooledStack<Slot> _elements;

    public static JToken? Read(JsonReader reader)
    {
        if (!reader.Read())
            return null;
        var builder = new DocumentBuilder(reader);
        try
        {
            return builder.Build().Token();
        }
        finally
        {
            builder._members.Release();
            builder._elements.Release();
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
        var first = _members.Count;
        while (reader.Read() && reader.Token != JsonToken.ObjectEnd)
        {
            var name = reader.Text;
            reader.Read();
            var value = Build();
            value.SetName(name);
            _members.Push(new Member(name, value));
        }
        return new JObject(_members.Pop(first));
    }

    JArray BuildArray()
    {
        var first = _elements.Count;
        while (reader.Read() && reader.Token != JsonToken.ArrayEnd)
            _elements.Push(Build());
        return new JArray(_elements.Pop(first));
    }

    struct PooledStack<T>
    {
        T[]? _items;

        public int Count { get; private set; }

        public void Push(T item)
        {
            if (_items is null || Count == _items.Length)
                Grow();
            _items![Count++] = item;
        }

        /// <summary>Takes off all items from a position on; they stay readable until the next push.</summary>
        public ReadOnlySpan<T> Pop(int first)
        {
            var items = _items.AsSpan(first, Count - first);
            Count = first;
            return items;
        }

        public void Release()
        {
            if (_items is not null)
                ArrayPool<T>.Shared.Return(_items, clearArray: true);
            _items = null;
        }

        void Grow()
        {
            var larger = ArrayPool<T>.Shared.Rent(Math.Max(32, Count * 2));
            _items.AsSpan(0, Count).CopyTo(larger);
            Release();
            _items = larger;
        }
    }
}
