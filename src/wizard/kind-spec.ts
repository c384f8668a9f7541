import type { WizardCatalog, WizardField, WizardSection, WizardType } from './types';

/** What one kind of listing is asked. */
export interface KindSpec<Field = WizardField> {
  S: WizardSection<Field>;
  T: WizardType<Field>;
  fields: Field[];
  amen: Record<string, string[]>;
  common: string[];
  pol: Field[];
  /** The section's own titles of the nine steps. */
  steps?: string[];
  /** It is a product with buyers, and no listing with guests. */
  shop: boolean;
  name?: { l: string; h?: string };
}

/** A kind out of the catalogue, by its section and type ("boats.sunset"). */
export function kindSpec<Field extends WizardField>(
  catalog: WizardCatalog<Field> | undefined,
  kind = '',
): KindSpec<Field> | undefined {
  const [section, type] = kind.split('.');
  const S = catalog?.sections.find(({ key }) => key === section);
  const T = S?.types.find(({ key }) => key === type);
  if (!S || !T) return undefined;
  return {
    S,
    T,
    fields: fieldsOf(S, T),
    amen: groupsOf(S.amen, T.amen),
    common: S.common ?? [],
    pol: T.pol ?? S.pol ?? catalog!.policies,
    steps: S.steps,
    shop: (T.cat ?? S.cat) === 'shop',
    name: S.name,
  };
}

/** A type's question stands in the place of its section's question of the same key. */
function fieldsOf<Field extends WizardField>(
  section: WizardSection<Field>,
  type: WizardType<Field>,
): Field[] {
  const all = [...(section.fields ?? []), ...(type.fields ?? [])].map(field => [field.k, field] as const);
  return [...new Map(all).values()].filter(({ k }) => !type.drop?.includes(k));
}

function groupsOf(common: KindSpec['amen'] = {}, own: KindSpec['amen'] = {}): KindSpec['amen'] {
  const groups = { ...common };
  for (const [title, names] of Object.entries(own))
    groups[title] = [...new Set([...(groups[title] ?? []), ...names])];
  return groups;
}
