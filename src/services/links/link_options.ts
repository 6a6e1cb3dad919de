/*
 * Describes as readonly data what each kind of design link can carry; nothing here runs. Links to
 * existing designs extend one base and most links that make a new design extend another, so the
 * functions that write query parameters can share the common fields. Where a link has variants, a
 * "type" field tells them apart.
 */
import type { ParamValue } from "#base/url/url_builder.ts";
import type { AccessLevel } from "#schemas/api/access/access_level.ts";
import type { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";

export interface Size {
  readonly width: number;
  readonly height: number;
}

/**
 * The unit is required here, because dimensionParams writes width, height and units together or
 * not at all.
 */
export interface Dimensions extends Size {
  readonly units: DimensionUnit;
}

/** An access list's extension is the secret part of a design's address. */
interface Acl {
  readonly extension?: string;
}

export interface DesignLink {
  readonly id: string;
  readonly extension?: string;
  /**
   * Its extension wins over the link's own: with "X" on the link and "ACL" here, a view link
   * contains "ACL".
   */
  readonly acl?: Acl;
  readonly uiState?: string;
  readonly source?: string;
}

export interface ViewLink extends DesignLink {
  readonly mode?: string;
}

export interface EditLink extends DesignLink {
  readonly embeddedPage?: string;
}

export interface TrackedLink extends DesignLink {
  readonly tracking: {
    readonly content?: string;
    readonly campaign?: string;
    readonly medium?: string;
    /**
     * Becomes utm_source, and is separate from the "source" that the link itself inherits.
     */
    readonly source?: string;
    /**
     * Not among the parameters that campaignParams writes.
     */
    readonly utlId?: string;
  };
}

/**
 * Only the id and the access list are taken from a design link, so a plain extension plays no
 * part. A further variant needs its own case in embedParams, which throws on a type it does not
 * know.
 */
export type EmbedLink = Pick<DesignLink, "id" | "acl"> &
  (
    | { readonly type: "public" }
    | { readonly type: "restricted"; readonly dimensions?: Size }
    | { readonly type: "authed"; readonly embedHost: string }
  );

export interface RemixLink extends DesignLink {
  readonly title?: string;
  readonly analyticsCorrelationId?: string;
  /**
   * Written as one parameter for each page: [1, 2] gives "pageNumbers=1&pageNumbers=2".
   */
  readonly pageNumbers?: readonly number[];
  readonly revision?: number;
  /**
   * As a remix target this travels only with a "REFERENCE"; remixTargetParams leaves it out for an
   * "INLINE" size.
   */
  readonly categoryId?: string;
  /** What the copy becomes: a design of another type, or of another size. */
  readonly to?:
    | { readonly type: "REFERENCE"; readonly id: string; readonly version: number }
    | ({ readonly type: "INLINE" } & Dimensions);
}

export interface SharePreviewLink extends DesignLink {
  /** By name, as the link carries it, so that a page which builds links need not ship the format. */
  readonly shareRole?: keyof typeof AccessLevel;
  /**
   * False is not the same as absent: it is written out as "fromQrCodeScan=false".
   */
  readonly fromQrCodeScan?: boolean;
  readonly experimentalQuery?: string;
}

export interface PlayLink {
  readonly doctypeId?: string;
  readonly categoryId?: string;
  readonly templateId?: string;
  /**
   * Units may be missing here, and then the link has just width and height.
   */
  readonly dimensions?: Size & { readonly units?: DimensionUnit };
  readonly locale?: string;
  readonly uiState?: string;
  readonly layoutQuery?: string;
}

export interface NewDesignLink {
  /**
   * With "relative" the link starts at the path, without the origin.
   */
  readonly mode?: "full" | "relative";
  readonly doctypeId?: string;
  readonly categoryId?: string;
  readonly dimensions?: Dimensions;
  readonly boundDimensionsToDoctype?: boolean;
  readonly analyticsCorrelationId?: string;
  readonly referralSource?: string;
  readonly uiState?: string;
}

export interface CreateDesignLink extends NewDesignLink {
  readonly title?: string;
  readonly templateId?: string;
  readonly templateSet?: string;
  readonly templatePages?: readonly number[];
  readonly templateQuery?: string;
  readonly media?: string;
  readonly mediaId?: string;
  readonly derivedMediaId?: string;
  readonly imageBox?: string;
  readonly videoId?: string;
  readonly referrer?: string;
  readonly locale?: string;
  readonly pageConfigs?: ReadonlyMap<string, ParamValue>;
}

export interface UploadAndCreateLink extends NewDesignLink {
  readonly strategy?: string;
  readonly title?: string;
  readonly imageWidth?: number;
  readonly imageHeight?: number;
  readonly imageKey?: string;
  readonly videoWidth?: number;
  readonly videoHeight?: number;
  readonly videoKey?: string;
  /**
   * When true, the link carries the bare name without a value.
   */
  readonly resizePageToDimensions?: boolean;
}

export interface UploadMediaLink extends NewDesignLink {
  /**
   * The order counts, since the strategy lists the keys in it. Each type also serves as a
   * parameter name, so one that clashes with another parameter, such as "ui", is refused.
   */
  readonly medias: readonly { readonly type: string; readonly mediaKey: string }[];
  readonly strategy?: string;
  /**
   * Used only when the strategy is "custom".
   */
  readonly strategyLayout?: string;
}

export interface EditorShellLink {
  readonly designId?: string;
  readonly navigationType?: string;
  readonly extension?: string;
  readonly uiState?: string;
}

export interface MakerLink {
  readonly type?: string;
  readonly query?: string;
  readonly brandKitId?: string;
  readonly templates?: readonly string[];
  readonly prefillFirstField?: boolean;
}
