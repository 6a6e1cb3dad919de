import type { Locator, Page } from "@playwright/test";
import { checkExists } from "#base/preconditions.ts";
import type { WindowDriver } from "#dev/driver/window_driver.ts";
import { contains } from "#dev/shell/windows/geometry.ts";
import { expect } from "#e2e/fixtures.ts";
import { pointIn } from "#e2e/tab_bar.ts";

/**
 * Somebody at the viewer's page, with the desktop at its full size. The application's own pages only say where a
 * thing is: all input goes into the viewer.
 */
export class ViewerVisitor {
  constructor(private readonly viewer: Page) {}

  async click(window: WindowDriver, element: Locator): Promise<void> {
    await this.hover(window, element);
    await this.viewer.mouse.down();
    await this.viewer.mouse.up();
  }

  /** Gives the place on the viewer's page, once the pointer rests on the element and nothing covers it. */
  async hover(window: WindowDriver, element: Locator, share?: number): Promise<Electron.Point> {
    await expect(element).toBeEnabled();
    const picture = this.viewer.locator(`#window-${window.id}`).getByRole("application");
    const isItsView = ({ url }: { url: string }) => url === element.page().url();
    let position = { x: 0, y: 0 };
    await expect(async () => {
      const { bounds } = checkExists((await window.views()).find(isItsView));
      const { x, y } = await pointIn(element, share);
      position = { x: bounds.x + x, y: bounds.y + y };
      await picture.hover({ position });
      const onTop = (await window.views()).findLast((view) => contains(view.bounds, position));
      expect(onTop?.url).toBe(element.page().url());
    }).toPass({ timeout: 60_000 });
    const corner = checkExists(await picture.boundingBox());
    return { x: corner.x + position.x, y: corner.y + position.y };
  }

  /** Holds the button, and wiggles until the viewer's cursor shows that a drag is under way. */
  async pickUp(window: WindowDriver, element: Locator): Promise<void> {
    const { x, y } = await this.hover(window, element);
    await this.viewer.mouse.down();
    await expect(async () => {
      for (const dx of [8, 16]) await this.viewer.mouse.move(x + dx, y);
      await expect(this.viewer.getByRole("application").first()).toHaveCSS("cursor", "grabbing", {
        timeout: 1000,
      });
    }).toPass({ timeout: 60_000 });
  }

  async dropAt({ x, y }: Electron.Point): Promise<void> {
    await this.viewer.mouse.move(x, y, { steps: 4 });
    await this.viewer.mouse.up();
  }

  async chooseFromMenu(menu: string, item: string): Promise<void> {
    await this.viewer.getByRole("button", { name: menu, exact: true }).click();
    await this.viewer.getByRole("menuitem", { name: item }).click();
  }

  /** Accepts the path that the dialog proposes, and gives it. */
  async save(): Promise<string> {
    const field = this.viewer.getByRole("dialog").getByRole("textbox", { name: "Path" });
    const path = await field.inputValue();
    await field.press("Enter");
    await expect(field).toBeHidden();
    return path;
  }
}
