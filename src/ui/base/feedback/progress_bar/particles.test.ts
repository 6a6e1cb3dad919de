/*
 * Checks how the particle list grows, shrinks and keeps its identity as time passes.
 */
import { expect, it } from "vitest";
import { advanceParticles, type Particle } from "./particles.ts";

it("approaches the count that suits the fill by halves, and drops to a lower one at once", () => {
  let particles: readonly Particle[] = [];
  // 200 pixels call for 26 particles, and each second closes half the gap, rounded up: 13, 20, 23,
  // 25, 26. At 20 pixels the target is 3, which caps the length at once.
  const counts = [200, 200, 200, 200, 200, 20].map((filledWidth, second) => {
    particles = advanceParticles(particles, filledWidth, second * 1000);
    return particles.length;
  });
  expect(counts).toEqual([13, 20, 23, 25, 26, 3]);
});

it("keeps the list until a particle is spent", () => {
  const particles: Particle[] = [
    { type: "large", position: 0, startTime: 0 },
    { type: "small", position: 5, startTime: 0 },
  ];
  expect(advanceParticles(particles, 10, 1000)).toBe(particles);
  // After 3000 ms the large particle has outlived its 2000 and is replaced; the small one lasts
  // 4000 and stays.
  expect(advanceParticles(particles, 10, 3000).map(({ startTime }) => startTime)).toEqual([3000, 0]);
});
