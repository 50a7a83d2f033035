/*
 * Lays out one page with every list layout, a scrolling panel and a slider, all built from plain
 * shapes. The cells are declared first, then the page is created and added to the root. Data
 * follows, and scrolling comes last because positions mean nothing while the lists are empty.
 */
import {
  column,
  component,
  drag,
  group,
  list,
  panel,
  shape,
  stack,
  text,
  UISlider,
  uiRoot,
} from "../../engine";
import { onStage } from "./scene";

/**
 * A cell without a width fills its row, as Head and Row do. Tile gives a width and keeps it.
 */
const cell = (name: string, color: string, size: { width?: number; height: number }) =>
  component(
    "LookLists",
    name,
    stack(
      { ...size, fillX: !size.width },
      {
        back: shape(color, { inset: 0, radius: 16 }),
        m_title: text("", { color: "#ffffff", fontSize: 44 }),
      },
    ),
  );

/** Every kind of list, each scrolled to where its clipping shows. */
export const lists = onStage(() => {
  const Head = cell("Head", "#8a5a2b", { height: 70 });
  const Row = cell("Row", "#34506b", { height: 130 });
  const Tile = cell("Tile", "#3f6b4a", { width: 170, height: 170 });
  const Slider = component(
    "LookLists",
    "Slider",
    group(
      { height: 40, fillX: true, margin: [0, 40] },
      {
        back: shape("#333333", { inset: 0, radius: 20 }),
        m_bar: shape("#d9a441", { inset: 6, radius: 14, minWidth: 28 }),
        m_grip: shape("#ffffff", { width: 70, height: 70, radius: 35, centerY: 0 }),
      },
    ),
    UISlider,
  );
  const words = text("墓道深处传来水声。".repeat(60), {
    fillX: true,
    wrap: true,
    color: "#ffffff",
  });
  // The rows have no height of their own: with grow they take what the fixed parts of the column
  // leave over.
  const page = column(
    { inset: 40, gap: 50 },
    {
      m_rows: list([Head, Row], { fillX: true, grow: 1, gap: 12, virtual: true }),
      m_bag: list(Tile, {
        layout: "flow",
        fillX: true,
        height: 450,
        gap: 20,
        justify: "between",
        virtual: true,
      }),
      m_wheel: list(Tile, { layout: "row", fillX: true, gap: 20, loop: true }),
      m_rewards: list(Tile, { layout: "row", fillX: true, gap: 20, justify: "center" }),
      m_panel: panel(words, { fillX: true, height: 240 }),
      m_slider: Slider,
    },
  ).create();
  uiRoot.addChild(page);

  // Indexes 0, 4, 8 and so on are heads. It is set before the data, so the rows are built from the
  // right cell at once.
  page.m_rows.itemProvider = (index) => (index % 4 === 0 ? Head : Row);
  const counts = [
    [page.m_rows, 10_000],
    [page.m_bag, 500],
    [page.m_wheel, 7],
    [page.m_rewards, 3],
  ] as const;
  for (const [shown, count] of counts) {
    // The entries are all undefined, as only their number matters. The text comes from the index,
    // which shows which cells a virtual list has on screen.
    shown.setData(Array.from({ length: count }), (_, each, index) => (each.text = `${index}`));
  }
  // 5003 % 4 is 3, so the target is a Row, three places below the head at 5000.
  page.m_rows.scrollToView(5003);
  page.m_wheel.scrollPane.posX = -300;
  drag(page.m_bag, 0, -300);
  drag(page.m_panel, 0, -100);
  drag(page.m_slider, 200, 0);
});
