/** A player who goes after every red dot that he sees, and does what it stands for. */
import { ReddotBadge } from "../client/res/ui/VQCommon/Reddot";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { VQReddotManager } from "../client/src/module/VQReddot/VQReddotManager";
import type { VQReddotNode } from "../client/src/module/VQReddot/VQReddotNode";
import {
  canTap,
  type DisplayNode,
  drag,
  findNodes,
  NodeEvent,
  pathOf,
  stage,
  tap,
  textsOnScreen,
  UIList,
  type UIObject,
} from "../engine";
import { LONG_FRAME_MS, play } from "./bench";
import { dealWithPopup, pointedAt } from "./newcomer";

const GLANCE_MS = 300;
const LONGEST_POPUP = 200;
const MOST_STEPS = 800;
/** So often he tries a control while its window says the same. */
const MOST_TAPS = 3;
/** What he has done on the last page may call on the first. */
const MOST_ROUNDS = 4;
const MOST_SCROLLS = 30;
const MOST_WINDOWS = 20;
/** A dot lies on the upper right corner of what it calls for. */
const BELOW_DOT = [
  [-25, 25],
  [-40, 40],
  [0, 20],
  [-60, 60],
];
/** Arrows that call as a dot does. */
const ARROW = /^(better|img_jt)$/;
/** Behind the dot of a tab or an entrance a plain button or a mark may be what is meant. */
const DEEDS =
  /^(送出去|陪他去看看|同意|一键领取|领取|收取|打开|打开\d+个宝箱|擦亮鉴定|收下|精炼|一键精炼|升级|开工|晋升|挑战|坐下聊聊|领礼|待鉴定|新)$/;
const POPUP_WORDS = /^(知道了|继续探宝|回擂台|确定|跳过)$/;
const BESIDE_TIPS = [
  [0.5, 0.04],
  [0.02, 0.5],
  [0.5, 0.98],
  [0.98, 0.3],
];
const WAYS_OUT = [/btn_(back|close|cancel)$/, /^(back|close|backBtn|closeBtn)$/, /mask$/i];

interface Call {
  dot: DisplayNode;
  x: number;
  y: number;
  control: DisplayNode;
}

const bar = () => FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName)!.ui;
const topWindow = () => FGUIManager.ins.getActivePanel(FGUIManager.ins.topPageName)?.ui;
const PAGES: readonly string[] = [
  UINameConst.VQMainView.uiName,
  UINameConst.VQMainCampsiteView.uiName,
  UINameConst.VQPlayMain.uiName,
];

/** Gives what still calls in the end on the main screen, in the camp and in the play hub. */
export async function clearDots(): Promise<string[]> {
  const taps = new Map<string, number>();
  let left: string[] = [];
  for (let round = 0, before = -1; round < MOST_ROUNDS && taps.size > before; round++) {
    before = taps.size;
    left = [];
    for (const tab of ["world", "camp", "play"] as const) {
      const { m_worldBtn, m_box_campsite, m_playBtn } = bar();
      await goTo({ world: m_worldBtn, camp: m_box_campsite.m_btn, play: m_playBtn }[tab]);
      await followCalls(taps);
      left.push(...callsOnPage().map(({ dot }) => nameOf(dot)));
    }
  }
  await goTo(bar().m_worldBtn);
  return [...new Set(left)];
}

/** Until nothing on the page leads further. What he has tried least comes first. */
async function followCalls(taps: Map<string, number>): Promise<void> {
  for (let step = 0; step < MOST_STEPS; step++) {
    await untilQuiet();
    const window = topWindow();
    if (!window) continue;
    const isPage = PAGES.includes(window.name);
    const calls = isPage ? callsOnPage() : [...callsIn(window), ...deedsIn(window)];
    const words = isPage ? litLeaves(VQReddotManager.ins.nodeDic.values()) : wordsOf(window);
    const [next] = calls
      .map((call) => ({
        ...call,
        key: `${pathOf(call.control)} ${wordsOf(call.control)} ${words}`,
      }))
      .map((call) => ({ ...call, tries: taps.get(call.key) ?? 0 }))
      .filter(({ tries }) => tries < MOST_TAPS)
      .sort((a, b) => a.tries - b.tries || Number(isTab(a)) - Number(isTab(b)));
    if (next) {
      taps.set(next.key, next.tries + 1);
      stage.input.tap(next.x, next.y);
    } else if (isPage) return;
    else if (!scrollOn(window, taps)) leave(window, step);
  }
}

/** He finishes a page before he turns to the next. */
const isTab = ({ control }: Call) => /tab|LandItem/i.test(pathOf(control));

/** Without the clocks, which never stand still. */
const wordsOf = (node: DisplayNode) =>
  textsOnScreen(node)
    .join()
    .replaceAll(/\d+:[\d:]+/g, "");

/** The other pages of the bar have their turn. */
function callsOnPage(): Call[] {
  const { m_box_campsite, m_playBtn } = bar();
  const tabs: DisplayNode[] = [m_box_campsite.m_btn, m_playBtn];
  return [...callsIn(topWindow()!), ...callsIn(bar())].filter(
    ({ control }) => !tabs.includes(control),
  );
}

function callsIn(window: UIObject): Call[] {
  const dots = findNodes((node) => node instanceof ReddotBadge || ARROW.test(node.name), window);
  return dots.flatMap((dot) => {
    const { x, y, width, height } = dot.localToGlobalRect();
    for (const [dx, dy] of BELOW_DOT) {
      const call = callAt(x + width / 2 + dx, y + height / 2 + dy, dot, window);
      if (call) return [call];
    }
    return [];
  });
}

function deedsIn(window: UIObject): Call[] {
  const words = findNodes((node) => "text" in node && DEEDS.test(String(node.text)), window);
  return words.flatMap((node) => {
    const { x, y, width, height } = node.localToGlobalRect();
    return callAt(x + width / 2, y + height / 2, node, window) ?? [];
  });
}

/** The control of this window that a tap there would hit, unless it is a way out. */
function callAt(x: number, y: number, dot: DisplayNode, window: UIObject): Call | undefined {
  let control: DisplayNode | null = stage.hitTest(x, y);
  while (control && !control.listensFor(NodeEvent.CLICK)) control = control.parent;
  if (!control || control === window || !window.contains(control)) return undefined;
  const { name } = control;
  return WAYS_OUT.some((way) => way.test(name)) ? undefined : { dot, x, y, control };
}

/** A list may have more further down. */
function scrollOn(window: UIObject, taps: Map<string, number>): boolean {
  const key = `${window.name} scrolled`;
  const times = taps.get(key) ?? 0;
  const lists = findNodes((node) => node instanceof UIList, window) as UIList[];
  const list = lists.find(
    (one) =>
      one.scrollPane.contentHeight > one.height && !one.scrollPane.isBottomMost && canTap(one),
  );
  if (!list || times >= MOST_SCROLLS) return false;
  taps.set(key, times + 1);
  drag(list, 0, list.height * -0.6);
  return true;
}

async function untilQuiet(): Promise<void> {
  for (let glance = 0; glance < LONGEST_POPUP; glance++) {
    await play(GLANCE_MS, LONG_FRAME_MS);
    const target = pointedAt();
    if (target) tap(target);
    else if (!dealWithPopup(POPUP_WORDS) && !/Combat/.test(FGUIManager.ins.topPageName)) return;
  }
}

function leave(window: UIObject, step: number): void {
  const ways = WAYS_OUT.flatMap((way) => findNodes(({ name }) => way.test(name), window));
  const way = ways.find(canTap);
  if (way) return tap(way);
  // A tip lies over it, which goes at a tap beside it.
  const [x, y] = BESIDE_TIPS[step % BESIDE_TIPS.length];
  stage.input.tap(x * stage.width, y * stage.height);
}

async function goTo(tab: UIObject): Promise<void> {
  await untilQuiet();
  for (let tries = 0; tries < MOST_WINDOWS; tries++) {
    const window = topWindow();
    if (!window || PAGES.includes(window.name)) break;
    leave(window, tries);
    await untilQuiet();
  }
  if (canTap(tab)) tap(tab);
  await untilQuiet();
}

/** The lit leaves behind a dot of the tree, or the path of another. */
function nameOf(dot: DisplayNode): string {
  const nodes = [...VQReddotManager.ins.nodeDic.values()];
  const node = nodes.find(({ reddotArr }) => reddotArr.some((badge) => badge === (dot as object)));
  return node ? litLeaves([node]) : pathOf(dot);
}

const litLeaves = (nodes: Iterable<VQReddotNode>): string =>
  Array.from(nodes, ({ name, count, childs }) =>
    childs.size > 0 ? litLeaves(childs.values()) : count > 0 ? name : "",
  )
    .filter(Boolean)
    .join();
