import type { MessageBase } from "./MessageBase";

export type MessageClass = typeof MessageBase;

/** A family's record classes under their message ids. An id, once given, is never changed. */
export type RecordIds = Readonly<Record<number, MessageClass>>;

/** The record classes that travel between the game server and the client. */
export const Game2ClientArray: MessageClass[] = [];

const classes = new Map<number, MessageClass>();
const ids = new Map<MessageClass, number>();
const keys = new Map<MessageClass, string>();

export function Game2ClientMsg(cls: MessageClass): void {
  Game2ClientArray.push(cls);
}

/** Gives each class of the table its id. Entering a table again changes nothing. */
export function registerRecords(table: RecordIds): void {
  for (const [text, cls] of Object.entries(table)) {
    const id = Number(text);
    const holder = classes.get(id);
    if (holder === cls) continue;
    if (holder) throw new Error(`message id ${id} is given to ${holder.name} and ${cls.name}`);
    if (ids.has(cls)) throw new Error(`${cls.name} has the message ids ${ids.get(cls)} and ${id}`);
    classes.set(id, cls);
    ids.set(cls, id);
    Game2ClientMsg(cls);
  }
}

export function classOfId(msgId: number): MessageClass | undefined {
  return classes.get(msgId);
}

export function idOfClass(cls: MessageClass): number {
  const id = ids.get(cls);
  if (id === undefined) {
    throw new Error(`${cls.name} has no message id: not in the catalogue, or that is not loaded`);
  }
  return id;
}

/** Keys need no catalogue, so a listener may register at any time. */
export function keyOfClass(cls: MessageClass): string {
  let key = keys.get(cls);
  // The count keeps apart classes that the minifier has given one name.
  if (key === undefined) keys.set(cls, (key = `${cls.name}#${keys.size}`));
  return key;
}
