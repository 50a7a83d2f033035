/*
 * Replays each fight listed in RECORDED_FIGHTS in the browser and prints one line per fight. The
 * tables are loaded first, then the recordings are compared one after another, and the report is
 * put on the stage only when the loop has come through.
 */
import { column, component, text, uiRoot } from "../../engine";
import { compareWithRecording, RECORDED_FIGHTS } from "../src/module/combat/samples/recordings";
import { loadContainer, TABLES_URL } from "../src/tbl";
import { onStage } from "./scene";

/** The browser plays the recorded fights; a single value that differs fails the scene. */
export const recordedFights = onStage(async () => {
  loadContainer(await (await fetch(`/${TABLES_URL}`)).text());
  const lines: string[] = [];
  for (const name of Object.keys(RECORDED_FIGHTS)) {
    // The import of a JSON file gives its content as default, here an array with one entry per
    // turn, so its length is the number reported.
    const file: { default: unknown[] } = await import(
      `../src/module/combat/samples/recorded/${name}.fight.json`
    );
    compareWithRecording(name, file.default);
    lines.push(`${name}: ${file.default.length} turns, as recorded`);
  }
  const report = column(
    { padding: 80 },
    { m_lines: text(lines.join("\n"), { color: "#FFFFFF", fontSize: 48 }) },
  );
  uiRoot.addChild(component("look", "RecordedFights", report).create());
});
