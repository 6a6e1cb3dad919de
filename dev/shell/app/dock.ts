/**
 * Keeps one flag for the dock icon, which starts out shown.
 */
let isInDock = true;

export const dock = {
  hide() {
    isInDock = false;
  },
  async show() {
    isInDock = true;
  },
  isVisible: () => isInDock,
} satisfies Partial<Electron.Dock>;
