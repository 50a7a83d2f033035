/** One registered record. */
export interface EditorObjectRef {
  /** The caller's number for its kind. */
  readonly type: number;
  readonly value: object;
  readonly uuid: number;
}

/** The selected records as JSON texts, in the order of selection. */
export type Snapshot = readonly { ref: EditorObjectRef; cur: string }[];

export enum CommandType {
  Create,
  Delete,
  Modify,
}

export interface ModifyEntry {
  ref: EditorObjectRef;
  prev: string;
  cur: string;
}

export type Command =
  | { type: CommandType.Create | CommandType.Delete; refs: EditorObjectRef[] }
  | { type: CommandType.Modify; entries: ModifyEntry[] };

/** The records that an editor edits, what is selected of them, and what has been done to them. */
export interface EditorObjects {
  readonly objToRef: Map<object, EditorObjectRef>;
  readonly refToObj: Map<EditorObjectRef, object>;
  readonly typeToRefs: Map<number, EditorObjectRef[]>;
  uuid: number;
  readonly selections: {
    inScope: boolean;
    readonly set: Set<EditorObjectRef>;
    readonly refs: EditorObjectRef[];
  };
  readonly history: {
    commands: Command[];
    /** How many of them are applied. */
    top: number;
    /** The selection at the last check. */
    prevSnapshot: Snapshot;
    /** A command is being taken back or applied again. */
    isMoving: boolean;
    /** Since the last check, in seconds. */
    sinceCheck: number;
  };
  readonly deleteQueue: EditorObjectRef[];
}

export function createEditorObjects(): EditorObjects {
  return {
    objToRef: new Map(),
    refToObj: new Map(),
    typeToRefs: new Map(),
    uuid: 1,
    selections: { inScope: false, set: new Set(), refs: [] },
    history: { commands: [], top: 0, prevSnapshot: [], isMoving: false, sinceCheck: 0 },
    deleteQueue: [],
  };
}
