/*
 * Wraps a component in the theme root and gives the result to the page content as a render
 * function.
 */
import type { ComponentType } from "react";
import type { PageContent } from "#pages/platform/boot/render_page_root.tsx";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";

interface OfflineSkeletonConfiguration {
  content: ComponentType;
}

/**
 * Renamed with a capital because JSX takes a lower-case tag for an HTML element.
 */
function OfflineSkeletonView({ content: Content }: OfflineSkeletonConfiguration) {
  return (
    <ThemeRoot appearance="classicAdaptive">
      <Content />
    </ThemeRoot>
  );
}

/** Has the page draw that content, in the user's theme. */
export function createOfflineSkeleton(
  pageContent: PageContent,
  configuration: OfflineSkeletonConfiguration,
): void {
  pageContent.set(() => <OfflineSkeletonView {...configuration} />);
}
