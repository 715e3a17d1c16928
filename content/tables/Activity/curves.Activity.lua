-- Activities

-- What a task asks for; the deed is its row of ActivityDeed.
function deedWords(deed, goal) return (string.gsub(deed.Words or "", "#", string.format("%d", goal))) end

-- The parameter of an exchange that costs so many of one item.
function costs(item, amount) return string.format("[[%d,%d]]", item, amount) end
