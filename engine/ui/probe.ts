/** The screen as a player meets it, for tests and tools: what can be read, and taps that really travel. */
import type { DisplayNode } from "../display/DisplayNode";
import { stage } from "../display/stage";
import { UIComponent } from "./UIComponent";
import { UIObject } from "./UIObject";

/** Where a tap is tried, in fractions of the node: its middle may be a hole or lie under a neighbour. */
const SPOTS = [0.5, 0.2, 0.8].flatMap((y) => [0.5, 0.2, 0.8].map((x) => [x, y]));

/** The shown nodes under `root` that pass the test, in drawing order. What is scrolled away is not shown. */
export function findNodes(
  test: (node: DisplayNode) => boolean,
  root: DisplayNode = stage,
): DisplayNode[] {
  UIObject.settleAll();
  const found: DisplayNode[] = [];
  const visit = (node: DisplayNode, clips: DisplayNode[]) => {
    if (!node.container.visible) return;
    const inView = (clip: DisplayNode) =>
      clip.localToGlobalRect().intersects(node.localToGlobalRect());
    if (test(node) && clips.every(inView)) found.push(node);
    for (const child of node.children) visit(child, node.clipped ? [...clips, node] : clips);
  };
  visit(root, []);
  return found;
}

/** The texts that are shown, without their markup. */
export function textsOnScreen(root: DisplayNode = stage): string[] {
  return findNodes((node) => shownText(node) !== "", root).map(shownText);
}

/**
 * Taps a node through the real hit test, as somebody does who has looked. Throws, and names what is in the way,
 * when a player could not.
 */
export function tap(node: DisplayNode): void {
  const { x, y } = placeOf(node) ?? fail(node);
  stage.input.tap(x, y, true);
}

/** Taps the uppermost shown text that reads so and can be reached. */
export function tapText(text: string | RegExp, root: DisplayNode = stage): void {
  const nodes = reading(text, root);
  if (nodes.length === 0)
    throw new Error(`"${text}" is not on screen, only: ${textsOnScreen(root).join(" | ")}`);
  tap(nodes.find(placeOf) ?? nodes[0]);
}

/** Where on the stage `tapText` would tap; nothing while no such text can be reached. */
export function placeOfText(text: string | RegExp): { x: number; y: number } | undefined {
  return reading(text, stage).map(placeOf).find(Boolean);
}

export function canTap(node: DisplayNode): boolean {
  return placeOf(node) !== undefined;
}

/** Presses the middle of a node, moves by so much in a few steps, and lets go. */
export function drag(node: DisplayNode, byX: number, byY: number, steps = 5): void {
  const { x, y } = placeOf(node) ?? fail(node);
  stage.input.press(x, y, 0, 0, true);
  for (let step = 1; step <= steps; step++)
    stage.input.move(x + (byX * step) / steps, y + (byY * step) / steps);
  stage.input.release(x + byX, y + byY);
}

/** The names from the stage down to a node. */
export function pathOf(node: DisplayNode): string {
  const name = node.name || node.constructor.name;
  return node.parent && node.parent !== stage ? `${pathOf(node.parent)}/${name}` : name;
}

/** The shown texts that read so, the uppermost first. */
function reading(text: string | RegExp, root: DisplayNode): DisplayNode[] {
  const reads = (shown: string) =>
    typeof text === "string" ? shown === text : shown !== "" && text.test(shown);
  return findNodes((node) => reads(shownText(node)), root).reverse();
}

function shownText(node: DisplayNode): string {
  if (!(node instanceof UIObject) || node instanceof UIComponent) return "";
  return "plainText" in node ? String(node.plainText) : node.text;
}

/**
 * A point at which a tap reaches the node, or what lies behind one that hears none: rather where somebody
 * hears it than beside that, as on the part of a row that its list does not show.
 */
export function placeOf(node: DisplayNode): { x: number; y: number } | undefined {
  if (!node.isShowing) return undefined;
  UIObject.settleAll(); // a text listens while it has links
  const passes = node.mouseEnabled ? !node.hears : shownText(node) !== "";
  const spots = SPOTS.map(([x, y]) => node.localToGlobal(node.width * x, node.height * y)).filter(
    ({ x, y }) => x >= 0 && y >= 0 && x <= stage.width && y <= stage.height,
  );
  const reaches = ({ x, y }: { x: number; y: number }, isEnough: (hit: DisplayNode) => boolean) => {
    const hit = node.onlyScrolls ? stage.nodeAt(x, y) : stage.tappedAt(x, y);
    if (node.contains(hit) || (hit.swallowsTaps && hit.contains(node))) return true;
    return passes && isEnough(hit) && (hit.contains(node) || isBehind(hit, node));
  };
  return (
    spots.find((spot) => reaches(spot, isHeard)) ??
    spots.find((spot) => reaches(spot, (hit) => hit !== stage))
  );
}

function isHeard(hit: DisplayNode): boolean {
  for (let at: DisplayNode | null = hit; at && at !== stage; at = at.parent)
    if (at.hears) return true;
  return false;
}

/** Whether it is drawn before the other, and may be hidden by it. */
export function isBehind(node: DisplayNode, other: DisplayNode): boolean {
  let under = node;
  while (under.parent && !under.parent.contains(other)) under = under.parent;
  const above = under.parent?.children.find((child) => child.contains(other));
  return !!above && under.parent!.getChildIndex(under) < under.parent!.getChildIndex(above);
}

function fail(node: DisplayNode): never {
  if (!node.isShowing) throw new Error(`${pathOf(node)} is not shown`);
  const { x, y } = node.localToGlobal(node.width / 2, node.height / 2);
  throw new Error(
    `${pathOf(node)} cannot be tapped: at ${x}, ${y} lies ${pathOf(stage.nodeAt(x, y))}`,
  );
}
