import { observableRef } from "mobx";
import { observer } from "mobx-react-lite";
import type { ComponentType } from "react";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { PageContent } from "#pages/platform/boot/render_page_root.tsx";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";

class OfflineSkeletonConfiguration {
  content: ComponentType | undefined;

  constructor() {
    makeObservable(this, { content: observableRef });
  }
}

const OfflineSkeletonView = observer(function OfflineSkeletonView({
  configuration: { content: Content },
}: {
  configuration: OfflineSkeletonConfiguration;
}) {
  return <ThemeRoot appearance="classicAdaptive">{Content && <Content />}</ThemeRoot>;
});

/** Has the page draw, in the user's theme, whatever is put into the returned configuration. */
export function createOfflineSkeleton(pageContent: PageContent): OfflineSkeletonConfiguration {
  const configuration = new OfflineSkeletonConfiguration();
  pageContent.set(() => <OfflineSkeletonView configuration={configuration} />);
  return configuration;
}
