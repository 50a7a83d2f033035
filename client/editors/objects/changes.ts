/** Edits are not reported: whatever differs from the last snapshot of the selection becomes a command. */
import {
  type Command,
  CommandType,
  type EditorObjects,
  type ModifyEntry,
  type Snapshot,
} from "./records";
import { isSnapshotEquals, takeSnapshot } from "./snapshots";

export function checkAndSaveChanges(eo: EditorObjects): void {
  const { history } = eo;
  const now = takeSnapshot(eo);
  history.sinceCheck = 0;
  if (isSnapshotEquals(history.prevSnapshot, now)) return;
  saveChanges(eo, history.prevSnapshot, now);
  history.prevSnapshot = now;
}

/** Only a record that stands in both can have been edited between them. */
export function saveChanges(eo: EditorObjects, prev: Snapshot, cur: Snapshot): void {
  const before = new Map(prev.map((entry) => [entry.ref, entry.cur]));
  const entries = cur.flatMap(({ ref, cur: text }): ModifyEntry[] => {
    const old = before.get(ref);
    return old === undefined || old === text ? [] : [{ ref, prev: old, cur: text }];
  });
  if (entries.length > 0) pushCommand(eo, { type: CommandType.Modify, entries });
}

/** What had been undone cannot come back after it. */
export function pushCommand({ history }: EditorObjects, command: Command): void {
  history.commands.length = history.top;
  history.commands.push(command);
  history.top++;
}
