/** One measurement beside the floor that it is judged by, both from the same run. */
export interface Figure {
  name: string;
  unit: string;
  ours: number;
  floor: number;
  /** The highest ratio of `ours` to `floor` that passes. */
  budget: number;
}

export function median(samples: readonly number[]): number {
  return samples.toSorted((a, b) => a - b)[Math.floor(samples.length / 2)] ?? Number.NaN;
}

export async function time(work: () => unknown): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** Times both in turns, so that a busy moment of the machine slows both, and gives the median milliseconds. */
export async function compare(work: Record<"ours" | "floor", () => unknown>, rounds = 31) {
  const ours: number[] = [];
  const floor: number[] = [];
  for (let round = 0; round < rounds; round++) {
    ours.push(await time(work.ours));
    floor.push(await time(work.floor));
  }
  return { unit: "ms", ours: median(ours), floor: median(floor) };
}
