/*
 * Builds the addresses of design pages, of the pages that create designs, and of the play and
 * maker pages. Links to one design mostly go through designLink, which joins the path segments and
 * adds the query, while links that create a design hand groups of parameters to createLink. The
 * methods named "Relative" leave the origin out, and so do getPlayUrl, getEditorShellLink and
 * getMakerUrl. No state changes between calls: an address follows from the link, the origin and,
 * for creation, one feature flag.
 */
import { mapValues } from "#base/collections/transforms.ts";
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import { notNull } from "#base/guards.ts";
import { type Params, UrlBuilder } from "#base/url/url_builder.ts";
import type * as Link from "./link_options.ts";
import {
  campaignParams,
  dimensionParams,
  embedParams,
  mediaStrategy,
  remixTargetParams,
  unitText,
  uploadParams,
} from "./link_params.ts";

const EDITOR_SHELL_PATH = "/design/editor/shell";
const CREATE_IN_EDITOR_SHELL_FLAG = "1684b2d1";

/** Writes the addresses of the web application. A full link begins with the origin, a relative one with "/". */
export class WebLinkBuilder {
  /**
   * The origin is put before addresses that begin with "/", so an origin that itself ended in "/"
   * would give a double slash.
   */
  constructor(
    private readonly origin: string,
    private readonly readFlag = readFeatureFlag,
  ) {}

  getLink(link: Link.DesignLink): string {
    return this.origin + this.getRelativeLink(link);
  }

  /**
   * Hands on the id alone, so an extension in the link does not reach the path.
   */
  getRelativeLink({ id, uiState, source }: Link.DesignLink): string {
    return designLink({ id }, undefined, { ui: uiState, source });
  }

  getViewLink(link: Link.ViewLink): string {
    return this.origin + this.getRelativeViewLink(link);
  }

  getRelativeViewLink({ id, acl, extension, mode, uiState, source }: Link.ViewLink): string {
    // The extension under acl wins over the link's own. Since ?? falls back just for null and
    // undefined, an empty acl extension wins too, and designLink then leaves that segment out.
    return designLink({ id, extension: acl?.extension ?? extension }, "view", { mode, ui: uiState, source });
  }

  getViewPrototypeLink(link: Link.DesignLink): string {
    return this.origin + designLink(link, "view", { mode: "prototype" });
  }

  getViewWebsiteLink(link: Link.DesignLink): string {
    return this.origin + designLink(link, "view", { website: true });
  }

  getTrackedViewLink(link: Link.TrackedLink): string {
    // Spread first, so that the link's own utlId stands even if the campaign parameters were to
    // hold that key.
    return this.origin + designLink(link, "view", { ...campaignParams(link), utlId: link.tracking.utlId });
  }

  getTrackedPreviewLink(link: Link.TrackedLink): string {
    return this.origin + designLink(link, "view", { ...campaignParams(link), mode: "preview" });
  }

  getEmbedViewLink(link: Link.EmbedLink): string {
    return this.origin + embedLink(link, "view");
  }

  getWatchLink(link: Link.DesignLink): string {
    return this.origin + designLink(link, "watch", { ui: link.uiState });
  }

  /**
   * Takes the extension from acl, whereas getWatchLink takes the link's own, so the two can give
   * different paths for one link.
   */
  getRelativeWatchLink({ id, acl, embed, uiState }: Link.DesignLink & { embed?: boolean | string }): string {
    return designLink({ id, extension: acl?.extension }, "watch", { embed, ui: uiState });
  }

  getTrackedWatchLink(link: Link.TrackedLink): string {
    return this.origin + designLink(link, "watch", { ...campaignParams(link), utlId: link.tracking.utlId });
  }

  getEmbedWatchLink(link: Link.EmbedLink): string {
    return this.origin + embedLink(link, "watch");
  }

  getEditLink(link: Link.EditLink): string {
    return this.origin + this.getRelativeEditLink(link);
  }

  getRelativeEditLink(link: Link.EditLink): string {
    return designLink(link, "edit", {
      embeddedPage: link.embeddedPage,
      ui: link.uiState,
      source: link.source,
    });
  }

  getTrackedEditLink(link: Link.TrackedLink): string {
    // Here the campaign parameters come last, so a ui among them would replace the link's uiState.
    return this.origin + designLink(link, "edit", { ui: link.uiState, ...campaignParams(link) });
  }

  getRemixLink(link: Link.RemixLink): string {
    return this.origin + this.getRelativeRemixLink(link);
  }

  getRelativeRemixLink(link: Link.RemixLink): string {
    const { title, uiState: ui, analyticsCorrelationId, pageNumbers, revision } = link;
    return designLink(link, "remix", {
      title,
      ui,
      analyticsCorrelationId,
      pageNumbers,
      revision,
      ...remixTargetParams(link),
    });
  }

  getSharePreviewLinkUrl({
    id,
    extension,
    shareRole,
    fromQrCodeScan,
    experimentalQuery,
  }: Link.SharePreviewLink): string {
    // The extension travels as the token parameter here, not as a path segment, which is why
    // designLink is not used.
    const params = { token: extension, role: shareRole, fromQrCodeScan, experiment: experimentalQuery };
    return this.origin + UrlBuilder.joinAndEncodeSegments(["design", id, "share", "preview"], params).toURI();
  }

  getPlayUrl({
    doctypeId,
    categoryId,
    templateId,
    dimensions,
    locale,
    uiState,
    layoutQuery,
  }: Link.PlayLink): string {
    // Dimensions are optional as a whole and so are their units: unitText is called just when
    // there are units to translate.
    return UrlBuilder.forPath("/design/play", {
      type: doctypeId,
      category: categoryId,
      template: templateId,
      width: dimensions?.width,
      height: dimensions?.height,
      units: dimensions?.units && unitText(dimensions.units),
      locale,
      ui: uiState,
      layoutQuery,
    }).toURI();
  }

  getCreateDesignUrl(link: Link.CreateDesignLink): string {
    // Keys written after the dimension spread win over equal keys inside it, while type and title,
    // written before it, would lose.
    const params = {
      type: link.doctypeId,
      title: link.title,
      ...dimensionParams(link.dimensions),
      template: link.templateId,
      templateSet: link.templateSet,
      templatePages: link.templatePages,
      category: link.categoryId,
      layoutQuery: link.templateQuery,
      analyticsCorrelationId: link.analyticsCorrelationId,
      referralSource: link.referralSource,
      media: link.media,
      mediaId: link.mediaId,
      derivedMediaId: link.derivedMediaId,
      imageBox: link.imageBox,
      videoId: link.videoId,
      referrer: link.referrer,
      ui: link.uiState,
      locale: link.locale,
    };
    // The page configs stay a group of their own, which may be undefined, and are added after the
    // parameters above.
    return this.createLink(link, params, link.pageConfigs, {
      boundDimensionsToDoctype: link.boundDimensionsToDoctype,
    });
  }

  getUploadAndCreateDesignUrl(link: Link.UploadAndCreateLink): string {
    return this.createLink(link, uploadParams(link), {
      strategy: link.strategy,
      title: link.title,
      imageWidth: link.imageWidth,
      imageHeight: link.imageHeight,
      imageKey: link.imageKey,
      videoWidth: link.videoWidth,
      videoHeight: link.videoHeight,
      videoKey: link.videoKey,
      ui: link.uiState,
      resizePageToDimensions: link.resizePageToDimensions,
      boundDimensionsToDoctype: link.boundDimensionsToDoctype,
    });
  }

  getUploadAndCreateDesignWithMediaUrl(link: Link.UploadMediaLink): string {
    // Collects the media keys under their type, in the order of link.medias: keys 1, 2 and 3 with
    // types a, b and a become a: [1, 3] and b: [2]. The types thus serve as parameter names.
    const mediasByType = Map.groupBy(link.medias, ({ type }) => type);
    return this.createLink(
      link,
      uploadParams(link),
      { strategy: mediaStrategy(link), boundDimensionsToDoctype: link.boundDimensionsToDoctype },
      mapValues(mediasByType, (medias) => medias.map(({ mediaKey }) => mediaKey)),
      { ui: link.uiState },
    );
  }

  getEditorShellLink({ designId, navigationType, extension, uiState }: Link.EditorShellLink): string {
    return UrlBuilder.forPath(EDITOR_SHELL_PATH, {
      designId,
      navigationType,
      extension,
      mode: "edit",
      ui: uiState,
    }).toURI();
  }

  getMakerUrl({ type, query, brandKitId, templates, prefillFirstField }: Link.MakerLink): string {
    return UrlBuilder.forPath("/make", { type, query, brandKitId, templates, prefillFirstField }).toURI();
  }

  /**
   * Adds the groups in the order in which the caller lists them. Without a mode the link is a full
   * one; with a mode other than "full" it starts at the path.
   */
  private createLink({ mode = "full" }: Link.NewDesignLink, ...paramGroups: (Params | undefined)[]): string {
    // Read on each call, so a changed flag takes effect with the next link. Without a value for
    // the flag the default, false, selects "/design".
    const path = this.readFlag(CREATE_IN_EDITOR_SHELL_FLAG, false) ? EDITOR_SHELL_PATH : "/design";
    const url = UrlBuilder.forPath(path, { create: true });
    // The result of withParams is not used, so this counts on it changing url in place.
    for (const params of paramGroups) url.withParams(params);
    return (mode === "full" ? this.origin : "") + url.toURI();
  }
}

/**
 * Joins "design", the id, the extension and the mode, leaving out what is absent: id D1 with
 * extension x and mode "view" gives the segments design, D1, x, view, and without the extension
 * design, D1, view. An empty extension is turned into undefined first, because notNull alone would
 * let it through as an empty segment.
 */
function designLink({ id, extension }: Link.DesignLink, mode: string | undefined, params: Params): string {
  return UrlBuilder.joinAndEncodeSegments(
    ["design", id, extension || undefined, mode].filter(notNull),
    params,
  ).toURI();
}

/**
 * Reads the extension from acl; one set directly on the link has no effect on an embed.
 */
function embedLink(link: Link.EmbedLink, mode: string): string {
  return designLink({ id: link.id, extension: link.acl?.extension }, mode, embedParams(link));
}
