import { escapeMarkup } from "./markup";

const VARIABLE = /\{([A-Za-z0-9_]+)(?:=([^{}]*))?\}/g;

/** Markup of our own, whose tags count where it is set into a text. */
export interface Raw {
  readonly markup: string;
}

/** What is set into a text. All but the raw form shows letter for letter. */
export type TextValue = string | number | Raw;

export type Variables = ReadonlyMap<string, TextValue>;

/** Never for what another player wrote. */
export const raw = (markup: string): Raw => ({ markup });

/** Markup with values in it: marked`[b]${name}[/b]加入了探宝团`. */
export const marked = (pieces: TemplateStringsArray, ...values: TextValue[]): string =>
  pieces.reduce((text, piece, at) => text + written(values[at - 1], true) + piece);

export const hasVariables = (template: string): boolean => template.search(VARIABLE) >= 0;

/** Fills `{name}` and `{name=default}`. Braces inside a value stay as they are. */
export const fillVariables = (template: string, values: Variables, isMarkup: boolean): string =>
  template.replace(VARIABLE, (_, name: string, preset = "") => {
    const value = values.get(name);
    return value === undefined ? preset : written(value, isMarkup);
  });

function written(value: TextValue, isMarkup: boolean): string {
  // A table's empty cell is null.
  if (typeof value === "object") return value?.markup ?? "";
  return isMarkup ? escapeMarkup(String(value)) : String(value);
}
