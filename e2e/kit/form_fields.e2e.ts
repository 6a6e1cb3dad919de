/*
 * Checks when fields reveal their errors, how a step button behaves under the mouse, and what
 * number inputs accept, report and clamp. The section is opened anew before each test, so each
 * starts with an empty event log. Within a test the log only grows, which is why the expected
 * texts get longer from step to step and the order of the steps matters.
 */
import { expect } from "@playwright/test";
import { test } from "./gallery.ts";

test.beforeEach(({ gallery }) => gallery.open("form_fields"));

test("an invalid field shows its error as an alert after the first blur, in place of its description", async ({
  gallery,
  page,
}) => {
  const name = page.getByRole("textbox", { name: "Name", exact: true });
  const alerts = gallery.example("Fields").getByRole("alert");
  // The field is now empty again after an edit, but still has the focus, so its error must wait
  // and its description stays.
  await name.fill("a");
  await name.clear();
  await expect(name).toHaveAccessibleDescription("Everyone in your team sees it");
  // The list must match in full and in order. This one alert belongs to another field and is there
  // before anything is touched.
  await expect(alerts).toHaveText(["This link has expired"]);

  await name.blur();
  await expect(alerts).toHaveText(["Enter a name", "This link has expired"]);
  await expect(name).toHaveAccessibleDescription("Enter a name");
  await expect(name).toHaveAttribute("aria-invalid", "true");
  await expect(page.getByText("Everyone in your team")).toBeHidden();

  await name.fill("Poster");
  // Name is valid again and loses its alert, while the check reveals the error of a field that was
  // never visited.
  await page.getByRole("button", { name: "Check all" }).click();
  await expect(alerts).toHaveText(["Choose a folder", "This link has expired"]);
});

test("a step button steps once for a short press of the main button, repeats while held and stops when left", async ({
  gallery,
  page,
}) => {
  // Time is stopped before the first press, so that the timers a press starts advance only through
  // `runFor`.
  await gallery.stopTime();
  const more = page.getByRole("button", { name: "More" }).first();
  // Leaves the mouse button down, so the caller decides where and when to release it.
  const hold = async (ms: number) => {
    await more.hover();
    await page.mouse.down();
    await page.clock.runFor(ms);
  };

  // This must not step: the log below holds a single entry, which comes from the short press.
  await more.click({ button: "right" });
  await hold(300);
  await page.mouse.up();
  await expect(gallery.events("Numbers")).toHaveText("2");

  // The button is still down. One step has come by 450 ms and another by 550, and the release
  // afterwards must add none.
  await hold(450);
  await expect(gallery.events("Numbers")).toHaveText("2, 3");
  await page.clock.runFor(100);
  await expect(gallery.events("Numbers")).toHaveText("2, 3, 4");
  await page.mouse.up();

  // A press of 300 ms steps on its release, not before, so leaving the button first cancels it.
  // Neither the further second nor the release elsewhere adds to the log.
  await hold(300);
  await page.mouse.move(0, 0);
  await page.clock.runFor(1000);
  await page.mouse.up();
  await expect(gallery.events("Numbers")).toHaveText("2, 3, 4");
});

test("typing numbers", async ({ gallery, page }) => {
  await test.step("a number refuses letters, reads full-width digits and is clamped when left", async () => {
    const copies = page.getByRole("spinbutton", { name: "Copies" });
    await copies.clear();
    // The minus, the letter and the point are all refused, which leaves the 7.
    await copies.pressSequentially("-a7.");
    await expect(copies).toHaveValue("7");

    await copies.fill("１x２");
    // The digits stay as they were typed, while the value announced to assistive technology is the
    // number 12.
    await expect(copies).toHaveValue("１２");
    await expect(copies).toHaveAttribute("aria-valuenow", "12");
    // From 12 this reports 13, then the minimum 1, and then 1 again, because a step down cannot
    // pass the minimum.
    for (const key of ["ArrowUp", "Home", "ArrowDown"]) await copies.press(key);

    await copies.fill("99");
    await copies.blur();
    await expect(copies).toHaveValue("50");
    // The typed 7, 12 and 99 are absent: typing alone reports nothing, and 99 appears only as the
    // clamped 50.
    await expect(gallery.events("Numbers")).toHaveText("13, 1, 1, 50");

    const pages = page.getByRole("spinbutton", { name: "Pages" });
    for (const key of ["ArrowUp", "Home"]) await pages.press(key);
    await expect(pages).toHaveValue("12");
  });

  await test.step("a controlled number keeps what is typed on the way to its value", async () => {
    const offset = page.getByRole("spinbutton", { name: "Offset" });
    await offset.clear();
    // The second point and the inner minus are refused. On the way, "-1." and "-1.0" both equal
    // -1, so a field that rewrote its text from its value would lose the point or the zero.
    await offset.pressSequentially("-1.0.-5");
    await expect(offset).toHaveValue("-1.05");

    await offset.selectText();
    await offset.pressSequentially(".2");
    // In floating point 0.2 + 0.1 gives 0.30000000000000004, so the sum has to be rounded to show
    // 0.3.
    await offset.press("ArrowUp");
    await expect(offset).toHaveValue("0.3");
  });
});
