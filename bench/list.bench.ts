/** A virtual list costs what is in view, however many rows it has. */
import {
  clock,
  column,
  component,
  holder,
  list,
  row,
  shape,
  text,
  UIButton,
  uiRoot,
} from "../engine";
import { race, report } from "./report";

const OPENINGS = 40;
const SCROLLED_FRAMES = 600;

const Row = component(
  "Bench",
  "Row",
  row(
    { fillX: true, padding: 20, gap: 20 },
    {
      back: shape("#332211", { inset: 0 }),
      m_icon: holder({ width: 120, height: 120 }),
      words: column({ grow: 1, align: "start" }, { m_title: text(""), m_note: text("") }),
    },
  ),
  UIButton,
);
const Rows = list(Row, { width: 1000, height: 1800, gap: 12, virtual: true });

/**
 * The renderer is set before the count, so that it is in place when rows are first asked for. The
 * tick puts a frame into the measured time.
 */
function open(count: number) {
  const rows = uiRoot.addChild(Rows.create());
  rows.itemRenderer = (index, cell) => {
    cell.m_title.text = `第${index + 1}封信`;
    cell.m_note.text = "附件尚未领取";
  };
  rows.numItems = count;
  clock.tick();
  return rows;
}

function openOften(count: number): void {
  // Each list is disposed of before the next opens, or they would pile up under uiRoot and slow
  // the later openings.
  for (let i = 0; i < OPENINGS; i++) open(count).dispose();
}

/**
 * It is opened outside the race, so that scrolling is timed without the opening. It stays open
 * while the other two run, and so weighs on both alike.
 */
const long = open(10_000);
const ms = race({
  few: () => openOften(20),
  many: () => openOften(10_000),
  scroll() {
    for (let frame = 0; frame < SCROLLED_FRAMES; frame++) {
      // One run moves 600 times 60, or 36,000. The gaps between 10,000 rows alone make about
      // 120,000, so the end is not reached in it.
      long.scrollPane.posY += 60;
      clock.tick();
    }
  },
});
report("opening a list of 20 rows", ms.few / OPENINGS, "ms");
report("opening 10,000 rows against 20", ms.many / ms.few, "times", 1.5);
report("a frame of fast scrolling", ms.scroll / SCROLLED_FRAMES, "ms");
