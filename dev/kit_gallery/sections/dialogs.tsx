/*
 * Shows surface and alert dialogs, including alerts opened from within a surface dialog. A small
 * helper owns the open flag for each dialog and hands it, with a close callback, to a function
 * child that spreads both into the dialog. Nesting works by using the helper again inside a
 * dialog's content, which gives the inner dialog a flag of its own. Events go to one of two logs,
 * one for each group.
 */
import { type ReactNode, useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { Select } from "#ui/base/form/select/select.tsx";
import { Box } from "#ui/base/layout/box/box.tsx";
import { AlertDialog } from "#ui/base/overlay/dialog/alert_dialog.tsx";
import { SurfaceDialog } from "#ui/base/overlay/dialog/surface_dialog.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import { Example, useEventLog } from "../example.tsx";

/**
 * Each name becomes an object, so "PNG" turns into { value: "PNG" }. Building the list at module
 * level keeps the same array across renders.
 */
const FILE_TYPES = ["PNG", "PDF", "SVG"].map((value) => ({ value }));

/**
 * Calls its child function on every render, closed or open, so the dialog element stays in the
 * tree and sees its open prop change. Rendering it only while open would unmount it at once and
 * leave it no chance to react to closing.
 */
function Opener({
  label,
  children,
}: {
  label: string;
  /**
   * The argument has just the two props that a dialog needs, so callers can spread it whole. A
   * nested caller must use another parameter name if it also needs the outer dialog.
   */
  children: (dialog: { open: boolean; onClose(): void }) => ReactNode;
}) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Button onClick={() => setOpen(true)}>{label}</Button>
      {children({ open, onClose: () => setOpen(false) })}
    </>
  );
}

/**
 * The page number lives here and not in the dialog's content. The opener keeps this component
 * mounted while the dialog is closed, so closing on page 3 and opening again shows page 3.
 */
function Pages(dialog: { open: boolean; onClose(): void }) {
  const [page, setPage] = useState(1);
  return (
    <SurfaceDialog
      {...dialog}
      ariaLabel="Pages"
      closeOn="button"
      intenseBackdrop
      onPrevious={() => setPage(page - 1)}
      onNext={() => setPage(page + 1)}
    >
      <Box padding="12u">
        <Title>Page {page}</Title>
      </Box>
    </SurfaceDialog>
  );
}

export default function Dialogs() {
  // Kept apart from the alert log so that each entry appears under the example that caused it.
  const surface = useEventLog();
  const alerts = useEventLog();
  // Export logs from onClosed, a separate callback from the onClose that clears the flag. In
  // Share, the alert's button is given the outer dialog's onClose, so publishing from the inner
  // dialog closes the outer one too. This is why the two parameters are named dialog and inner:
  // using one name for both would hide the outer callback.
  return (
    <>
      <Example title="Surface dialogs">
        <Opener label="Export">
          {(dialog) => (
            <SurfaceDialog {...dialog} ariaLabel="Export" onClosed={() => surface.log("closed")}>
              <Box padding="4u" gap="2u">
                <Title>Export your design</Title>
                <Text tone="subtle">Choose the kind of file that suits where it is going.</Text>
                <Select ariaLabel="File type" stretch options={FILE_TYPES} />
                <Opener label="Reset">
                  {(inner) => (
                    <AlertDialog
                      {...inner}
                      dismissible
                      title="Reset the settings?"
                      buttons={[{ children: "Reset all" }]}
                    />
                  )}
                </Opener>
              </Box>
            </SurfaceDialog>
          )}
        </Opener>
        <Opener label="Share">
          {(dialog) => (
            <SurfaceDialog {...dialog} ariaLabel="Share">
              <Box padding="4u">
                <Opener label="Publish">
                  {(inner) => (
                    <AlertDialog
                      {...inner}
                      title="Publish this design?"
                      buttons={[{ children: "Publish now", onClick: dialog.onClose }]}
                    />
                  )}
                </Opener>
              </Box>
            </SurfaceDialog>
          )}
        </Opener>
        <Opener label="Browse">{(dialog) => <Pages {...dialog} />}</Opener>
        {surface.output}
      </Example>
      <Example title="Alert dialogs">
        <Opener label="Close tabs">
          {(dialog) => (
            <AlertDialog
              {...dialog}
              title="Close 3 tabs?"
              description="Your designs are saved, and you can open them again from your home page."
              checkboxLabel="Don’t ask again"
              buttons={[
                {
                  children: "Close all",
                  // The checkbox state arrives with the click, so no state is needed here to track
                  // it: a ticked box logs "confirmed true". Cancel has no handler and adds no
                  // entry.
                  onClick: ({ checkboxChecked }) => alerts.log(`confirmed ${checkboxChecked}`),
                },
                { children: "Cancel" },
              ]}
            />
          )}
        </Opener>
        <Opener label="Announce">
          {(dialog) => (
            <AlertDialog
              {...dialog}
              dismissible
              onDismiss={() => alerts.log("dismissed")}
              title="Recording is here"
              buttons={[{ children: "Learn more", href: "#recording" }]}
            />
          )}
        </Opener>
        <Opener label="Leave">
          {(dialog) => (
            <AlertDialog
              {...dialog}
              title="Leave the team?"
              buttons={[
                { children: "Leave the team and hand my designs to its administrator" },
                { children: "Stay for now" },
              ]}
            />
          )}
        </Opener>
        {alerts.output}
      </Example>
    </>
  );
}
