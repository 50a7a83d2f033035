/** A widget's id is made of its text and of the scopes around it, and is the same in every frame. */
import { curDUI } from "./current";

/** What follows it in a widget's text is part of the id only: "删除§12" reads "删除". */
const UNSEEN = "§";

export function duiPushID(id: string): void {
  curDUI().scopes.push(id);
}

export function duiPopID(): void {
  curDUI().scopes.pop();
}

export function duiAllocID(text: string): string {
  return [...curDUI().scopes, text].join("/");
}

export function duiTrimID(text: string): string {
  const at = text.indexOf(UNSEEN);
  return at < 0 ? text : text.slice(0, at);
}
