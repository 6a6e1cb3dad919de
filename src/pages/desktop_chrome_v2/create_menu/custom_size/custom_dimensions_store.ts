import { action, actionBound, computed, observableRef } from "mobx";
import { uuidV4 } from "#base/ids.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { DesignDimensions, type DesignSpec } from "#schemas/api/design_spec/design_spec.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import {
  convertForUnits,
  convertLength,
  floorForUnits,
  formatDimension,
  parseDimensionText,
  roundForUnits,
} from "./lengths.ts";

const MIN_SIDE_PX = 40;
const MAX_SIDE_PX = 8000;
/** The largest area is that of a square with this side. */
const MAX_SQUARE_SIDE_PX = 5000;

export type Side = "width" | "height";
export const SIDES: readonly Side[] = ["width", "height"];
const OTHER_SIDE = { width: "height", height: "width" } as const;

export enum DimensionErrorCode {
  SIDE_OUT_OF_RANGE = 1,
  AREA_OUT_OF_RANGE,
  NOT_WHOLE_PIXELS,
}

/** The size in the custom-size form, the rules that it must meet, and what is offered beside it. */
export class CustomDimensionsStore {
  width: number | undefined;
  height: number | undefined;
  widthText = "";
  heightText = "";
  units = DimensionUnit.PIXELS;
  /** Width by height, while the two are locked together. */
  aspectRatio: number | undefined;
  lastEdited: Side = "width";

  recentSizes: readonly DesignDimensions[] = [];
  recentLoading = false;
  recentCorrelationId = uuidV4();
  suggestions: readonly DesignSpec[] = [];
  suggestionsLoading = false;
  suggestionsCorrelationId = uuidV4();
  /** A size has been used since the recent ones were loaded, so they are out of date. */
  submitted = false;

  /** Going back to the unit that a side was typed in restores it, where converting would add an error. */
  private readonly typed: Partial<Record<Side, { length: number | undefined; units: DimensionUnit }>> = {};

  /** Without `convertsUnits`, the numbers stay through a change of units and count in the new one. */
  constructor(readonly options: { readonly convertsUnits: boolean }) {
    makeObservable(this, {
      width: observableRef,
      height: observableRef,
      widthText: observableRef,
      heightText: observableRef,
      units: observableRef,
      aspectRatio: observableRef,
      lastEdited: observableRef,
      recentSizes: observableRef,
      recentLoading: observableRef,
      suggestions: observableRef,
      suggestionsLoading: observableRef,
      errors: computed,
      typeSide: action,
      setLastEdited: action,
      setSize: action,
      setUnits: actionBound,
      toggleAspectRatioLock: actionBound,
      fixArea: action,
    });
  }

  get minSide(): number {
    return convertLength(MIN_SIDE_PX, DimensionUnit.PIXELS, this.units);
  }

  get maxSide(): number {
    return convertLength(MAX_SIDE_PX, DimensionUnit.PIXELS, this.units);
  }

  get maxArea(): number {
    return convertLength(MAX_SQUARE_SIDE_PX, DimensionUnit.PIXELS, this.units) ** 2;
  }

  /** The most that the side edited last can be, beside the other as it is. */
  get fixValue(): number {
    const other = this[OTHER_SIDE[this.lastEdited]];
    return floorForUnits(other === undefined ? this.maxSide : this.maxArea / other, this.units);
  }

  /** The most important first. */
  get errors(): readonly DimensionErrorCode[] {
    const errors: DimensionErrorCode[] = [];
    if (!SIDES.every((side) => this.isInRange(side))) errors.push(DimensionErrorCode.SIDE_OUT_OF_RANGE);
    if (!this.isAreaInRange()) errors.push(DimensionErrorCode.AREA_OUT_OF_RANGE);
    if (SIDES.some((side) => this.splitsPixel(side))) errors.push(DimensionErrorCode.NOT_WHOLE_PIXELS);
    return errors;
  }

  get valid(): boolean {
    return this.errors.length === 0;
  }

  get dimensions(): DesignDimensions | undefined {
    const { width, height, units } = this;
    if (width === undefined || height === undefined) return undefined;
    return DesignDimensions.create({
      width: roundForUnits(width, units),
      height: roundForUnits(height, units),
      units,
    });
  }

  get canToggleLock(): boolean {
    return this.aspectRatio !== undefined || this.currentRatio() !== undefined;
  }

  /** Too large an area is the fault of neither side. */
  isSideValid(side: Side): boolean {
    return this.isInRange(side) && !this.splitsPixel(side);
  }

  typeSide(side: Side, text: string): void {
    this[`${side}Text`] = text;
    this.setSide(side, parseDimensionText(text));
    for (const changed of this.aspectRatio === undefined ? [side] : SIDES) this.rememberAsTyped(changed);
    this.lastEdited = side;
  }

  setLastEdited(side: Side): void {
    this.lastEdited = side;
  }

  setSize(size: Record<Side, number>): void {
    for (const side of SIDES) {
      this.setSide(side, size[side]);
      this.rememberAsTyped(side);
    }
  }

  setUnits(units: DimensionUnit): void {
    const old = { width: this.width, height: this.height, units: this.units };
    this.units = units;
    if (!this.options.convertsUnits) return;
    for (const side of SIDES) {
      const typed = this.typed[side];
      this.setSide(
        side,
        (typed?.units === units && typed.length) || convertForUnits(old[side], old.units, units),
      );
    }
  }

  toggleAspectRatioLock(): void {
    this.aspectRatio = this.aspectRatio === undefined ? this.currentRatio() : undefined;
  }

  fixArea(): void {
    this.setSide(this.lastEdited, this.fixValue);
  }

  private setSide(side: Side, length: number | undefined): void {
    const hasChanged = length !== this[side];
    this[side] = length;
    // A text such as "1.0" is left alone, as the user is still typing it.
    if (length !== parseDimensionText(this[`${side}Text`])) this[`${side}Text`] = formatDimension(length);
    if (!hasChanged || !length || this.aspectRatio === undefined) return;

    const other = OTHER_SIDE[side];
    this[other] = roundForUnits(
      side === "width" ? length / this.aspectRatio : length * this.aspectRatio,
      this.units,
    );
    this[`${other}Text`] = formatDimension(this[other]);
  }

  private rememberAsTyped(side: Side): void {
    this.typed[side] = { length: this[side], units: this.units };
  }

  private currentRatio(): number | undefined {
    const { width = 0, height = 0 } = this;
    return width > 0 && height > 0 ? width / height : undefined;
  }

  private isInRange(side: Side): boolean {
    const length = this[side];
    return length === undefined || (length >= this.minSide && length <= this.maxSide);
  }

  private isAreaInRange(): boolean {
    if (this.width === undefined || this.height === undefined) return true;
    const area = this.width * this.height;
    return area >= this.minSide ** 2 && area <= this.maxArea;
  }

  private splitsPixel(side: Side): boolean {
    return this.units === DimensionUnit.PIXELS && !Number.isInteger(this[side] ?? 0);
  }
}
