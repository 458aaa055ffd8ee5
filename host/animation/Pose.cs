namespace Zorlane.Host;

/// <summary>
/// The values that clips have written to an animator's object and its children. The rest value of a member is the one found when
/// a clip first wrote it; clips build on it. When another clip starts, members that only the previous clip wrote go back to their
/// rest value, unless other code has changed them since. If other code moves an object, its new place becomes the rest value.
/// </summary>
internal sealed class Pose(SceneObject root)
{
    private readonly List<Slot> _slots = [];
    private readonly Dictionary<Clip, Slot?[]> _bound = [];
    private Slot?[] _current = [];
    private Clip? _clip;

    /// <summary>Counts the calls of <see cref="Write"/>. A slot with the current number was written by the current call.</summary>
    private int _writing;

    /// <summary>Makes the next call of Write find the clip's objects again, since they may have another parent or name by then.</summary>
    public void Forget() => _clip = null;

    public void Write(Clip clip, double time)
    {
        var before = _current;
        bool isNew = _clip != clip;
        if (isNew)
            _current = Bind(clip);
        _clip = clip;
        _writing++;

        float place = clip.Place(time);
        for (int i = 0; i < _current.Length; i++)
        {
            if (_current[i] is not { } slot)
                continue;
            var below = slot.Writing == _writing ? slot.Value : slot.Rest;
            slot.Value = slot.Member.Combine(below, clip.Tracks[i].Sample(place));
            slot.Writing = _writing;
        }
        if (isNew)
            PutToRest(before);
        foreach (var slot in _current)
            slot?.Write(root, _writing);
    }

    private void PutToRest(Slot?[] before)
    {
        foreach (var slot in before)
        {
            if (slot is null || slot.Writing == _writing || slot.IsChanged())
                continue;
            slot.Value = slot.Rest;
            slot.Writing = _writing;
            slot.Write(root, _writing);
        }
    }

    private Slot?[] Bind(Clip clip)
    {
        if (!_bound.TryGetValue(clip, out var slots))
            _bound[clip] = slots = new Slot?[clip.Tracks.Length];
        for (int i = 0; i < slots.Length; i++)
        {
            var track = clip.Tracks[i];
            slots[i] = Find(root, track.Path) is { } on && track.Member.Bind(on) is var (holder, member) ? TakeSlot(holder, member) : null;
        }
        return slots;
    }

    private Slot TakeSlot(HostObject holder, AnimatedMember member)
    {
        foreach (var slot in _slots)
        {
            if (slot.Holder != holder || slot.Member != member)
                continue;
            slot.FollowPlace();
            return slot;
        }
        _slots.RemoveAll(slot => slot.Holder.IsDestroyed);
        var added = new Slot(holder, member, member.Read(holder));
        _slots.Add(added);
        return added;
    }

    /// <summary>Finds the object at a path like "./Card/Title"; among siblings with the same name, the first.</summary>
    private static SceneObject? Find(SceneObject from, ReadOnlySpan<char> path)
    {
        foreach (var part in path.Split('/'))
        {
            var name = path[part];
            if (name is "." or "")
                continue;
            SceneObject? found = null;
            var children = from.Transform.Children;
            for (int i = 0; i < children.Count && found is null; i++)
            {
                if (name.SequenceEqual(children[i].Name))
                    found = children[i].Object;
            }
            if (found is null)
                return null;
            from = found;
        }
        return from;
    }

    private sealed class Slot(HostObject holder, AnimatedMember member, ClipValue rest)
    {
        public readonly HostObject Holder = holder;
        public readonly AnimatedMember Member = member;
        public ClipValue Rest = rest;
        public ClipValue Value;
        public int Writing;
        private int _written;

        /// <summary>Returns true if other code has changed the value since it was written.</summary>
        public bool IsChanged() => _written != 0 && !Holder.IsDestroyed && !Member.AreSame(Member.Read(Holder), Value);

        public void FollowPlace()
        {
            if (Member.IsPlace && IsChanged())
                Rest = Member.Read(Holder);
        }

        public void Write(SceneObject root, int writing)
        {
            if (_written == writing || Holder.IsDestroyed || !IsBelow(root))
                return;
            _written = writing;
            Member.Write(Holder, Value);
        }

        // A piece may get another parent in the middle of an animation; from then on this animator must not move it.
        private bool IsBelow(SceneObject root)
        {
            var place = Holder is SceneObject it ? it.Transform : ((Component)Holder).Transform;
            while (place is not null && place != root.Transform)
                place = place.Parent;
            return place is not null;
        }
    }
}
