// @ownModules: other files declare records of their own.
import { afterEach, beforeAll, describe, expect, onTestFinished, test, vi } from "vitest";
import { filledRecord } from "../../testing/records";
import { registerCatalogue } from "./catalogue";
import { readRecordText, recordToText } from "./envelope";
import { DeputySkillArrMSG } from "./game/UserDeputyData";
import { Game2ClientArray, MessageBase, registerRecords } from "./messageBase";

// Has to run while the module loads: the describe block below filters the list of classes when
// tests are collected, before any hook or test runs.
registerCatalogue();
afterEach(() => vi.restoreAllMocks());

/** Every list, dictionary and record that can be reached from a value. */
function objectsIn(value: unknown, found = new Set<object>()): Set<object> {
  // Also ends the walk at plain values. Objects already found are walked again, so a record must
  // not contain itself, directly or through its parts.
  if (typeof value !== "object" || value === null) return found;
  found.add(value);
  for (const part of Object.values(value)) objectsIn(part, found);
  return found;
}

test("every record class has an id and a key of its own", () => {
  // Finds the classes by folder, so a new record file is covered without being named here, and
  // fails the test until its classes are registered.
  const modules = import.meta.glob<object>(["./{game,vq}/**/*.ts", "!**/*.test.ts"], {
    eager: true,
  });
  const declared = Object.values(modules)
    .flatMap((exported) => Object.values(exported))
    .filter((value) => typeof value === "function" && value.prototype instanceof MessageBase);
  const namesOf = (kinds: { name: string }[]): string[] => kinds.map(({ name }) => name).sort();
  // A class may be exported from several places, so the declared names are reduced to a set. The
  // registered ones are not: a class registered twice, or two classes of one name, makes the lists
  // differ.
  expect(namesOf(Game2ClientArray)).toEqual([...new Set(namesOf(declared))]);
  expect(new Set(Game2ClientArray.map(({ KEY }) => KEY)).size).toBe(Game2ClientArray.length);
});

test("an id cannot be given twice, and a subclass does not answer to its base's", () => {
  const [base] = Game2ClientArray;
  // Static members are inherited in JavaScript, so without a check of its own a subclass would
  // pass for its base on the wire.
  class Derived extends base {}
  expect(Derived.KEY).not.toBe(base.KEY);
  expect(() => Derived.msgId).toThrow("no message id");
  expect(() => registerRecords({ [base.msgId]: Derived })).toThrow("is given to");
});

describe("every record", () => {
  // As those are that come often: by code made for them.
  beforeAll(() => Game2ClientArray.forEach(({ DES }) => (DES.walks = Infinity)));

  // The one class whose copy takes nothing.
  const copying = Game2ClientArray.filter((kind) => kind !== DeputySkillArrMSG);

  /** Runs a check on each class, and names all that fail it. */
  function failing(check: (kind: typeof MessageBase) => void, kinds = Game2ClientArray): string[] {
    // A failure becomes a line of text instead of ending the loop, so a single run names all the
    // classes at fault. The tests compare the result with an empty list.
    return kinds.flatMap((kind) => {
      try {
        check(kind);
        return [];
      } catch (failure) {
        return [`${kind.name}: ${(failure as Error).message}`];
      }
    });
  }

  test("declares the fields that it lists, and can be sent as it is made", () => {
    expect(
      failing((kind) => {
        const fresh = new kind();
        expect([...kind.DES].map(([name]) => name).filter((name) => !(name in fresh))).toEqual([]);
        expect(readRecordText(new kind(), recordToText(fresh))).toBe(true);
      }),
    ).toEqual([]);
  });

  test("survives write and read with every field set, and is refused one byte short", () => {
    vi.spyOn(console, "warn").mockImplementation(() => {});
    expect(
      failing((kind) => {
        const sent = filledRecord(kind);
        const bytes = recordToText(sent);
        const received = new kind();
        expect(readRecordText(received, bytes)).toBe(true);
        expect(received).toStrictEqual(sent);
        // A record without content gives an empty text, from which nothing can be cut, so it is
        // left out of this check.
        if (bytes) expect(readRecordText(new kind(), bytes.slice(0, -1))).toBe(false);
      }),
    ).toEqual([]);
  });

  test("travels alike on a page that may not make code", () => {
    vi.spyOn(console, "warn").mockImplementation(() => {});
    // Written before the codecs are dropped and Function is blocked, so these texts come from the
    // generated code and serve as the measure for the other path.
    const compiled = new Map(
      Game2ClientArray.map((kind) => [kind, recordToText(filledRecord(kind))]),
    );
    // Undefined means that no codec has been tried yet; null, which is expected below, means that
    // none could be made.
    const forgetCodecs = (): void =>
      Game2ClientArray.forEach((kind) => (kind.DES.codec = undefined));
    forgetCodecs();
    // The classes are shared by the tests, so the nulls are wiped at the end, also after a
    // failure, and later tests can make codecs again.
    onTestFinished(forgetCodecs);
    vi.spyOn(globalThis, "Function").mockImplementation(function () {
      throw new EvalError("refused");
    });
    expect(
      failing((kind) => {
        const bytes = compiled.get(kind)!;
        const received = new kind();
        expect(readRecordText(received, bytes)).toBe(true);
        // Proves that the way without generated code was taken. Otherwise equal texts would say
        // nothing about it.
        expect(kind.DES.codec).toBeNull();
        expect(recordToText(received)).toBe(bytes);
        if (bytes) expect(readRecordText(new kind(), bytes.slice(0, -1))).toBe(false);
      }),
    ).toEqual([]);
  });

  test("has a copy that shares nothing and survives the clearing of its source", () => {
    expect(
      failing((kind) => {
        const source = filledRecord(kind);
        const copy = source.copyOne();
        const ofSource = objectsIn(source);
        // Compares by identity, so equal content passes but a list or part used by both is
        // reported.
        expect([...objectsIn(copy)].filter((part) => ofSource.has(part))).toEqual([]);
        source.clear();
        // The source is empty by now, so a fresh record is the measure. This needs filledRecord to
        // give the same values at every call.
        expect(copy).toStrictEqual(filledRecord(kind));
      }, copying),
    ).toEqual([]);
  });

  test("comes back from its JSON form with the classes of its parts", () => {
    expect(
      failing((kind) => {
        const source = filledRecord(kind);
        // Parsing leaves plain objects without classes. toStrictEqual compares types as well as
        // content, so copydata must have built the parts anew.
        expect(new kind().copydata(JSON.parse(JSON.stringify(source)))).toStrictEqual(source);
      }, copying),
    ).toEqual([]);
  });
});
