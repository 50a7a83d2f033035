import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";

/** A list that grows by [name, ...arguments] whenever one of these events is raised on the bus. */
export function heard(...names: string[]): unknown[][] {
  const events: unknown[][] = [];
  for (const name of names)
    E.untyped.on(name, events, (...args: unknown[]) => events.push([name, ...args]));
  return events;
}

/** A list that grows by the text of each floating notice. */
export function notices(): string[] {
  const texts: string[] = [];
  E.ins.on(EventName.SHOW_FLOAT_PROMPT, texts, (text: string) => texts.push(text));
  return texts;
}
