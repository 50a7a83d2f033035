const VARIABLE = /\{([A-Za-z0-9_]+)(?:=([^{}]*))?\}/g;

export type Variables = ReadonlyMap<string, string>;

export const hasVariables = (template: string): boolean => template.search(VARIABLE) >= 0;

/** Fills `{name}` and `{name=default}`. Braces inside a value stay as they are. */
export const fillVariables = (template: string, values: Variables): string =>
  template.replace(
    VARIABLE,
    (_, name: string, preset?: string) => values.get(name) ?? preset ?? "",
  );
