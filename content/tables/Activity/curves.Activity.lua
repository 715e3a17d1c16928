-- Activities

-- What a task asks for; the deed is its row of ActivityDeed.
function deedWords(deed, goal) return (string.gsub(deed.Words or "", "#", string.format("%d", goal))) end

-- What the count of VIPs asks of the player, too: the second number of its parameter.
function ownVip(taskType, parameter)
    local level = taskType == "AllVIP" and parameter:match("|([1-9]%d*)$")
    return level and string.format("自己达到VIP%s可领。", level) or ""
end

-- The parameter of an exchange that costs so many of one item.
function costs(item, amount) return string.format("[[%d,%d]]", item, amount) end
