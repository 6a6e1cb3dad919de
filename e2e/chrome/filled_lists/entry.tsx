// The two lists that the tab bar's page can draw but is given nothing for, filled. The address's fragment names one.
import { useState } from "react";
import { createCustomDimensionsForm } from "#pages/desktop_chrome_v2/create_menu/custom_size/create_design_form.tsx";
import { DownloadFileType } from "#pages/desktop_chrome_v2/downloads/download_file_type.ts";
import { DownloadsPanel } from "#pages/desktop_chrome_v2/downloads/downloads_panel.tsx";
import { DownloadsStore } from "#pages/desktop_chrome_v2/downloads/downloads_store.ts";
import { FakeHostNavigation } from "#pages/desktop_chrome_v2/fakes/fake_host_services.ts";
import {
  FakeDesignSpecService,
  FakeUsagesService,
} from "#pages/desktop_chrome_v2/fakes/fake_web_services.ts";
import { loadPageBootstraps } from "#pages/platform/boot/load_page_bootstraps.ts";
import { renderPageRoot } from "#pages/platform/boot/render_page_root.tsx";
import type { ErrorService } from "#services/errors/error_service.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";

const ignore = () => {};
const atOnce = async () => {};

/**
 * The three entries differ in how much they carry: one at 40 percent with a title too long for the
 * panel, one finished, and one with no design at all, so the panel must also draw a row that has
 * neither title nor file type.
 */
function createDownloads() {
  const store = new DownloadsStore();
  // This is spread first in each entry that changes it, so what follows wins: the running download
  // replaces state and progress but still carries the completedAt from here.
  const done = { state: "COMPLETED", progress: 100, completedAt: new Date() } as const;
  const title = "A talk whose title goes on for much longer than the panel is wide";
  store.setDownloads([
    { ...done, state: "IN_PROGRESS", progress: 40, design: { title, fileType: DownloadFileType.MP4 } },
    { ...done, design: { title: "Poster", fileType: DownloadFileType.PNG } },
    done,
  ]);
  // The store is made once and closed over, so a second render of the component draws the same
  // three entries.
  return () => <DownloadsPanel store={store} onClose={ignore} />;
}

function createRecentSizes(errorService: ErrorService) {
  // The form's component is created outside RecentSizes. Created inside, it would be a new
  // component type after every setSubmitted, and React would mount it afresh and drop what had
  // been typed.
  const Form = createCustomDimensionsForm({
    designSpecClient: new FakeDesignSpecService(atOnce),
    errorService,
    offlineStatusStore: new OfflineStatusStore(),
    owner: { user: "mira", brand: "studio" },
    usagesClient: new FakeUsagesService(atOnce),
  });
  const { createDesignAction } = new FakeHostNavigation(atOnce);
  return function RecentSizes() {
    // What the form hands over ends up as text in the output element, for example "300 by 200, "
    // and then the source, where a test can read it from the page.
    const [submitted, setSubmitted] = useState("");
    return (
      <main>
        <Form
          submitLabel="Create"
          designAction={createDesignAction}
          onSubmit={({ width, height }, source) => setSubmitted(`${width} by ${height}, ${source}`)}
          onSuggestedDesignSpecChosen={ignore}
        />
        <output>{submitted}</output>
      </main>
    );
  };
}

void renderPageRoot(
  () => loadPageBootstraps((json) => json),
  (content, _, { errorService }) => {
    // A fragment other than "#downloads", the empty one included, gives the sizes form. The choice
    // is made once, before content.set, so rendering again keeps the same component type.
    const List = location.hash === "#downloads" ? createDownloads() : createRecentSizes(errorService);
    content.set(() => (
      <ThemeRoot appearance="adaptive">
        <List />
      </ThemeRoot>
    ));
  },
);
