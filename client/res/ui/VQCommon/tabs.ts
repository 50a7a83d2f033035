import { measures, sizeOf } from "../../../../art/parts";
import {
  type Box,
  type Common,
  component,
  type Controller,
  controller,
  row,
  stack,
  type TextOptions,
  type UI,
} from "../../../../engine";
import { PACKAGE, part, traitsOf } from "./parts";
import { reddot } from "./Reddot";
import { TabButton } from "./TabButton";
import { styled } from "./texts";

const [WIDTH, HEIGHT] = sizeOf("tab");
/** Two tabs in a window do not grow to half of it each. */
const WIDEST = 300;

/** The box of a tab that is a list's cell with members of its own. */
export const tabBox = (width: number) => ({
  width,
  height: HEIGHT,
  padding: traitsOf("tab").padding,
});

type Looks = Record<string, Record<string | number, "selected" | "disabled">>;

const CHOSEN: Looks = { m_button: { selected: "selected" } };

/** The words of a tab, in the look for the pages of its controllers: see `listRow`. */
export function tabTitle(title = "", options: TextOptions = {}, follows: Looks = CHOSEN) {
  const on = traitsOf("tab", { state: "selected" }).style;
  const looks = {
    selected: { fill: on.fill, fontSize: options.fontSize ?? on.size, offsetY: -5 },
    disabled: { fill: traitsOf("tab", { state: "disabled" }).style.fill },
  };
  let words = styled(traitsOf("tab").style)(title, { fillX: true, ...options });
  for (const [key, pages] of Object.entries(follows)) {
    const wishes = Object.entries(pages).map(([page, look]) => [page, looks[look]]);
    words = words.on(key, Object.fromEntries(wishes));
  }
  return words;
}

function declareTab(name: string) {
  return component(
    PACKAGE,
    name,
    stack(tabBox(WIDTH), {
      m_bg: part("tab", { inset: 0 })
        .on("m_c1", { locked: { state: "disabled" } })
        .on("m_button", { selected: { state: "selected" }, disabled: { state: "disabled" } }),
      m_title: tabTitle(
        "",
        {},
        { m_c1: { locked: "disabled" }, m_button: { selected: "selected", disabled: "disabled" } },
      ),
      lock: part("padlock", { left: -8, top: -14 }).shownOn("m_c1", "locked"),
      // What is open shows by itself what waits there.
      m_red: reddot().on("m_button", { up: { offsetY: 10 }, selected: { alpha: 0 } }),
      m_button: controller("up", "selected", "disabled"),
      m_c1: controller("locked", "open"),
    }).setup((tab) => {
      tab.getController("c1")!.selectedPage = "open";
      Object.assign(tab, { mode: "radio", pressScale: 1 });
    }),
    TabButton,
  );
}

/** The tabs of a list. They look alike wherever they stand. `m_c1` is 0 while one is locked. */
export const TabLeft = declareTab("TabLeft");
export const TabMiddle = declareTab("TabMiddle");
export const TabRight = declareTab("TabRight");
export const TabLeft2 = declareTab("TabLeft2");
export const TabMiddle2 = declareTab("TabMiddle2");
export const TabRight2 = declareTab("TabRight2");

export type Tab = UI<typeof TabMiddle>;

/** Runs below tabs that a list makes. */
export const tabLine = (options?: Common) => part("tabLine", { fillX: true, ...options });

/**
 * A row of tabs and the controller that they choose on, whose pages are named by the titles:
 * `tabs("m_c1", { m_tab_all: "全部", m_tab_gifts: "奖励" })`.
 */
export function tabs<C extends string, K extends string>(
  key: C,
  titles: Record<K, string>,
  options?: Common,
) {
  const entries = Object.entries<string>(titles);
  const size =
    entries.length > 3 ? { grow: 1 } : { width: entries.length > 2 ? WIDEST - 12 : WIDEST };
  const buttons = entries.map(([name, title], page) => [
    name,
    TabMiddle.with({ title, ...size }).selects(key, page),
  ]);
  return row(
    { fillX: true, gap: measures.gaps.tabs, padding: [0, 6, 10, 6], ...options },
    {
      ...Object.fromEntries(buttons),
      line: part("tabLine", { left: 0, right: 0, bottom: 0 }),
      [key]: controller(...entries.map(([, title]) => title)),
    },
  ) as Box<Record<C, Controller> & Record<K, Tab>>;
}
