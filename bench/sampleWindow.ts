/*
 * Builds a window component of a chosen size out of identical rows, so that the number of objects
 * can be varied while their kind stays the same. Each row nests one shared button component and
 * has a controller whose "new" page shows the star. The first row also carries the endless fade.
 */
import {
  column,
  component,
  controller,
  image,
  type Members,
  row,
  text,
  transition,
  UIButton,
} from "../engine";

const Go = component(
  "Bench",
  "Go",
  row({ width: 232, height: 96 }, { m_title: text("前往"), m_button: controller("up", "down") }),
  UIButton,
);

/** Ten objects. */
const Line = component(
  "Bench",
  "Line",
  row(
    { gap: 16, padding: 16, fillX: true },
    {
      bg: image("dynamic/part/row.png", { inset: 0 }),
      m_icon: image("dynamic/sign/mail.png", { width: 96, height: 96 }),
      words: column(
        { grow: 1, align: "start" },
        { m_title: text("清扫三间墓室"), m_note: text("进度 {n=2}/3") },
      ),
      m_new: image("dynamic/sign/star.png", { right: 0, top: 0 }).shownOn("m_c1", "new"),
      m_count: text("20"),
      m_go: Go,
      m_c1: controller("new", "done"),
    },
  ),
);

/** A window of so many objects, with a transition that never ends. */
export function sampleWindow(objects: number) {
  const lines: Members = {};
  // A started ten makes a full line: 95 gives 10 lines.
  for (let at = 0; at < objects / 10; at++) lines[`m_line${at}`] = Line;
  // Aims at the first line by name, so objects must be above 0.
  const pulse = transition([{ target: "m_line0", duration: 1, from: { alpha: 0.5 } }], {
    autoPlay: true,
    repeat: -1,
  });
  return component(
    "Bench",
    `Window${objects}`,
    column({ width: 1036, centerX: 0, gap: 8 }, { ...lines, m_t0: pulse }),
  );
}
