import type { Controller } from "./Controller";
import { isPlacementKey } from "./placement";
import type { UIComponent } from "./UIComponent";
import type { UIObject } from "./UIObject";

type Look = Readonly<Record<string, unknown>>;

/** How a member follows one controller. Pages are given by name or by index. */
export interface PageRule {
  controller: string;
  /** Only these pages show it. */
  shownOn?: readonly (string | number)[];
  looks?: Readonly<Record<string | number, Look | undefined>>;
}

/** Whether the rule's controller stands on a page that shows the member. */
export function isOnPage({ controller, shownOn }: PageRule, owner: UIComponent): boolean {
  const { selectedIndex = -1, selectedPage = "" } = owner.getController(controller) ?? {};
  return !shownOn || shownOn.includes(selectedPage) || shownOn.includes(selectedIndex);
}

/**
 * Makes `object` follow its component's controllers. Where two rules set one property, the later
 * wins; where none does any more, the property returns to what it was before.
 */
export function followPages(
  object: UIObject,
  owner: UIComponent,
  rules: readonly PageRule[],
): void {
  const controllers = rules.map((rule) => controllerOf(rule, owner, object));
  const before = new Map<string, unknown>();

  const apply = () => {
    const look: Record<string, unknown> = {};
    let shown = true;
    rules.forEach(({ shownOn, looks }, at) => {
      const { selectedIndex, selectedPage } = controllers[at];
      if (shownOn && !shownOn.includes(selectedPage) && !shownOn.includes(selectedIndex))
        shown = false;
      const { visible, ...rest } = looks?.[selectedPage] ?? looks?.[selectedIndex] ?? {};
      if (visible === false) shown = false;
      Object.assign(look, rest);
    });
    for (const key in look) {
      if (before.has(key)) continue;
      before.set(key, isPlacementKey(key) ? object.placement[key] : Reflect.get(object, key));
    }
    for (const [key, value] of before) {
      if (key in look) continue;
      look[key] = value;
      before.delete(key);
    }
    object.internalVisible = shown;
    object.set(look);
  };

  for (const controller of new Set(controllers)) controller.addLook(apply);
  apply();
}

function controllerOf(rule: PageRule, owner: UIComponent, object: UIObject): Controller {
  const where = `${owner.resourceURL}: "${object.name}" follows`;
  const controller = owner.getController(rule.controller);
  if (!controller) throw new Error(`${where} ${rule.controller}, which is no controller`);
  for (const page of rule.shownOn ?? Object.keys(rule.looks ?? {})) {
    if (!controller.hasPage(String(page)) && !(Number(page) < controller.pageCount)) {
      throw new Error(`${where} the page "${page}", which ${rule.controller} does not have`);
    }
  }
  return controller;
}
