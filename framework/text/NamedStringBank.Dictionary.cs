/*
 * Stores named texts with pooled builders as both keys and values, and owns them until their entry
 * is removed, overwritten or cleared. The string overloads of Set copy their arguments into pooled
 * builders and end in the one that takes both by reference. The overrides give builders back to
 * the pool and make the base dictionary compare keys by their characters.
 */
namespace Quoll;

public partial class NamedStringBank
{
    /// <summary>Names and texts in builders of the pool, which go back to it when their entry goes.</summary>
    public class Dictionary : Collections.Dictionary<StringBuilder, StringBuilder>
    {
        public Dictionary() { }
        public Dictionary(int listCapacity) : base(listCapacity) { }

        /// <summary>Takes over both builders. True when the name is new.</summary>
        public bool Set(ref StringBuilder name, ref StringBuilder value)
        {
            bool isNew = Add(name, value, overwrite: true);
            // An overwritten entry keeps the key it already has, so the name passed in is spare
            // and goes back to the pool.
            if (!isNew) Temporary.ReleaseStringBuilder(ref name);
            name = value = null;
            return isNew;
        }

        public bool Set(string name, ref StringBuilder value)
        {
            var key = Temporary.GetStringBuilder(name);
            return Set(ref key, ref value);
        }

        public bool Set(string name, string text)
        {
            var value = Temporary.GetStringBuilder(text);
            return Set(name, ref value);
        }

        public bool Set(string name, int number, int digitCount, char padChar)
        {
            var value = Temporary.GetStringBuilder(new AsciiString(number, digitCount, padChar));
            return Set(name, ref value);
        }

        public bool Remove(string name)
        {
            var key = Temporary.GetStringBuilder(name);
            Remove(key);
            Temporary.ReleaseStringBuilder(ref key);
            return false;
        }

        public override void Clear()
        {
            for (int i = 0; i < list.count; i++) Release(ref list.datas[i]);
            base.Clear();
        }

        protected override bool KeyEquals(in StringBuilder a, in StringBuilder b) => a.Equals(b);

        /// <summary>
        /// Equal characters give equal hashes, but the sum also makes "ab" and "ba" both 195, which
        /// KeyEquals then tells apart.
        /// </summary>
        protected override int GetHashCode(in StringBuilder key) => StringNamedFormat.GetHash(key);

        protected override void Overwrite(int index, in StringBuilder value)
        {
            // The old value goes back first, since its slot is about to hold the new one.
            Temporary.ReleaseStringBuilder(ref list.datas[index].value);
            base.Overwrite(index, in value);
        }

        protected override void RemoveAt(int index)
        {
            Release(ref list.datas[index]);
            base.RemoveAt(index);
        }

        private static void Release(ref KeyValuePair entry)
        {
            Temporary.ReleaseStringBuilder(ref entry.key);
            Temporary.ReleaseStringBuilder(ref entry.value);
        }
    }
}
