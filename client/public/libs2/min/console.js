/** A console over the page, for devices without developer tools. It shows what is logged from now on. */
window.DebugConsole ??= (() => {
  // Each write adds one line, so dropping the first one is enough to hold the list at this length.
  const MOST_LINES = 500;
  // The keys are also the console methods that get wrapped, so each must name a real one.
  const COLOURS = { debug: "#a9c4c9", log: "#fff8e6", info: "#fff8e6", warn: "#ffe08a", error: "#ff9c88" };
  const BUTTON =
    "position:fixed;z-index:21;bottom:8px;padding:8px 14px;border:2px solid #0c1a24;" +
    "border-radius:10px;background:#4db394;color:#fff;font:700 13px sans-serif;";

  // The text goes in as textContent, so logged markup shows as plain characters.
  const make = (tag, style, text = "") =>
    Object.assign(document.createElement(tag), { style, textContent: text });

  // Made once and shared by later instances; it collects lines even before one puts it on the
  // page.
  const lines = make(
    "div",
    "position:fixed;z-index:20;inset:40% 0 0;padding:6px 8px 52px;overflow:auto;" +
      "background:#08151ef0;font:11px/1.4 monospace;white-space:pre-wrap;overflow-wrap:anywhere",
  );

  // JSON.stringify gives undefined for undefined or a function and throws on a circular object;
  // both end in String, so undefined reads "undefined".
  function describe(value) {
    if (typeof value === "string") return value;
    if (value instanceof Error) return value.stack ?? String(value);
    try {
      return JSON.stringify(value) ?? String(value);
    } catch {
      return String(value);
    }
  }

  function write(level, values) {
    const style = `color:${COLOURS[level]};padding:2px 0;border-bottom:1px solid #1b4055`;
    lines.append(make("div", style, values.map(describe).join(" ")));
    if (lines.childElementCount > MOST_LINES) lines.firstChild.remove();
    lines.scrollTop = lines.scrollHeight;
  }

  for (const level of Object.keys(COLOURS)) {
    // Taken before the method is replaced; otherwise the wrapper would call itself without end.
    const print = console[level].bind(console);
    console[level] = (...values) => {
      print(...values);
      write(level, values);
    };
  }
  // The browser may give no error object, as for a script of another origin; the message then
  // stands in.
  addEventListener("error", (event) => write("error", [event.error ?? event.message]));
  addEventListener("unhandledrejection", (event) => write("error", [event.reason]));

  /** A new one takes the place of the last, and keeps its lines. */
  return class DebugConsole {
    constructor() {
      const toggle = make("button", `${BUTTON}right:8px`, "控制台");
      const clear = make("button", `${BUTTON}left:8px`, "清空");
      const root = Object.assign(document.createElement("div"), { id: "debug-console" });
      lines.hidden = clear.hidden = true;
      toggle.onclick = () => {
        lines.hidden = clear.hidden = !lines.hidden;
        // A hidden list cannot scroll, so this is repeated on showing.
        lines.scrollTop = lines.scrollHeight;
      };
      clear.onclick = () => (lines.textContent = "");
      document.getElementById(root.id)?.remove();
      // Appending moves `lines` out of the old root, which is how they outlive it.
      root.append(lines, clear, toggle);
      document.body.append(root);
      write("info", [navigator.userAgent, `${innerWidth}x${innerHeight} @${devicePixelRatio}`]);
    }
  };
})();
