// Electron's main script under `npm start`: the application, and an orderly quit once the launcher lets go.
const { connect } = require("node:net");
const { join } = require("node:path");
const { app } = require("electron");

const line = connect(Number(process.env.PELKO_LIFELINE_PORT), "127.0.0.1", () => {
  line.on("close", () => app.quit()).resume();
});
line.on("error", (error) => console.error(`The line to the launcher has failed: ${error.message}`));

// An unpackaged run has its pages' errors in their consoles, which show in the developer tools only.
app.on("web-contents-created", (_event, page) => {
  page.on("console-message", ({ level, message }) => {
    if (level === "error") console.error(message);
  });
});

require(join(__dirname, "dist/main/index.cjs"));
