/*
 * Keeps the weighted mean, range and spread of a stream of numbers in constant memory. Adding
 * folds one value into the running fields, and the getters derive the rest from them on demand, so
 * results can be read between additions.
 */
import { checkArgument } from "#base/preconditions.ts";

/** Weighted running statistics, made in one pass without keeping the values. */
export class StatsAccumulator {
  /** The sum of the weights. */
  count = 0;
  mean = Number.NaN;
  min = Number.NaN;
  max = Number.NaN;
  private sumOfSquaresOfDeltas = 0;

  add(value: number, weight = 1): void {
    checkArgument(Number.isFinite(value) && weight > 0);
    // The first value seeds the fields, because their initial NaN would spread through the
    // arithmetic below.
    if (this.count === 0) this.mean = this.min = this.max = value;
    const delta = value - this.mean;
    this.count += weight;
    this.mean += (weight * delta) / this.count;
    // One factor is the distance to the old mean, the other to the new one, so the mean has to
    // change in between. After 10 and 30 this adds 20 * 10 = 200, which makes the population
    // variance 100.
    this.sumOfSquaresOfDeltas += weight * delta * (value - this.mean);
    this.min = Math.min(this.min, value);
    this.max = Math.max(this.max, value);
  }

  addAll(values: Iterable<number>): void {
    for (const value of values) this.add(value);
  }

  get sum(): number {
    return this.count === 0 ? 0 : this.mean * this.count;
  }

  get populationVariance(): number {
    return this.count === 1 ? 0 : this.variance(this.count);
  }

  get sampleVariance(): number {
    return this.variance(this.count - 1);
  }

  get populationStandardDeviation(): number {
    return Math.sqrt(this.populationVariance);
  }

  get sampleStandardDeviation(): number {
    return Math.sqrt(this.sampleVariance);
  }

  private variance(degreesOfFreedom: number): number {
    // Rounding can push the sum just below zero.
    return degreesOfFreedom > 0 ? Math.max(this.sumOfSquaresOfDeltas, 0) / degreesOfFreedom : Number.NaN;
  }
}
