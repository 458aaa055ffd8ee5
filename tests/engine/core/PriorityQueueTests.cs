using System.Linq;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

public class PriorityQueueTests
{
    [Test]
    public void GivesOutTheLeastFirstAlsoAfterRemovals()
    {
        var random = new ZoRandomGenerator(1);
        for (int round = 0; round < 50; round++)
        {
            var queue = new PriorityQueue<int>();
            var expected = Enumerable.Range(0, 30).Select(_ => random.Range(0, 20)).ToList();
            expected.ForEach(queue.Enqueue);
            for (int i = 0; i < 10; i++)
            {
                int item = random.Range(0, 20);
                queue.Remove(item);
                expected.Remove(item);
            }
            expected.Sort();
            Assert.That(expected.Select(_ => queue.Dequeue()), Is.EqualTo(expected));
        }
    }

    [Test]
    public void AnEmptyOneSaysSo()
    {
        var queue = new PriorityQueue<int>();
        Assert.That(queue.ToString(), Is.EqualTo("count = 0"));
        Assert.That(queue.Dequeue, Throws.InstanceOf<ArgumentOutOfRangeException>());
        queue.Enqueue(2);
        queue.Enqueue(1);
        Assert.That(queue.ToString(), Is.EqualTo("1 2 count = 2"));
    }
}
