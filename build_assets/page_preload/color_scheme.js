/**
 * Keeps the body's `dark` and `light` classes opposite and in step with the system's preference.
 */
const prefersDark = matchMedia("(prefers-color-scheme: dark)");

function applyColorScheme() {
  document.body.classList.toggle("dark", prefersDark.matches);
  document.body.classList.toggle("light", !prefersDark.matches);
}

applyColorScheme();
prefersDark.addEventListener("change", applyColorScheme);
